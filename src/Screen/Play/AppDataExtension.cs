namespace Town;

public static class AppDataExtension
{
    extension(AppData game)
    {
        /// <summary>The play screen with all that screens know of it; rules see it as <see cref="AppData.frmGame_"/>.</summary>
        public GameForm? CurrentGameForm() => (GameForm?)game.frmGame_;
    }
}
