namespace Town;

/// <summary>Draws one element of a list at its place.</summary>
public delegate void ScrollListElementRenderMethod(Graphics g, int index, int x, int y);
