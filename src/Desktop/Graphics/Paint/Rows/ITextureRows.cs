namespace Desktop;

/// <summary>Reads a texture along the rows of an upright rectangle on the target.</summary>
unsafe interface ITextureRows
{
    /// <summary>So many pixels can be read in a row.</summary>
    const int MostPixels = 1024;

    /// <summary>The room for them and for what vectors touch behind them.</summary>
    const int Room = MostPixels + 64;

    /// <summary>Chooses the part of the rows that is read.</summary>
    void SetColumns(int left, int right);

    /// <summary>The first row after this one that shows something else, or the top.</summary>
    int FindNext(int y, int top);

    /// <param name="room">May be used for the answer.</param>
    uint* Read(int y, uint* room);

    static uint* Take(ref uint* rooms) => (rooms += Room) - Room;
}
