namespace Town;

// Stand in until the real ones land: whoever lands one deletes it here.
public class Graphics;
public class Image;
public class Font;
