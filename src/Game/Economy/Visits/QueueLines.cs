namespace Town;

/// <summary>Everybody in a queue, found by the cell of the building. Holds for one step; who shares a cell follows in the order of the set.</summary>
sealed class QueueLines
{
    readonly List<Entity> persons_ = [];

    // By cell: the number of the first person plus 1. The last entry takes what lies outside the map.
    int[] first_ = [0];

    // By person: its cell, and the number of the next person there plus 1.
    int[] cells_ = [], next_ = [];
    int width_, height_;

    public int Count => persons_.Count;

    public Entity this[int index] => persons_[index];

    public void Gather(HashSet<Entity> queued, MapComponent map)
    {
        for (int i = 0; i < persons_.Count; i++)
            first_[cells_[i]] = 0;
        persons_.Clear();
        persons_.AddRange(queued);
        if (map.width != width_ || map.height != height_)
        {
            (width_, height_) = (map.width, map.height);
            first_ = new int[width_ * height_ + 1];
        }
        if (cells_.Length < persons_.Count)
        {
            cells_ = new int[persons_.Count * 2];
            next_ = new int[persons_.Count * 2];
        }
        for (int i = persons_.Count - 1; i >= 0; i--)
        {
            var queue = persons_[i].queue;
            int cell = cells_[i] = CellOf(queue.queueXi_, queue.queueYi_);
            next_[i] = first_[cell];
            first_[cell] = i + 1;
        }
    }

    /// <summary>The first person at a cell, −1 for none.</summary>
    public int First(int xi, int yi) => first_[CellOf(xi, yi)] - 1;

    public int Next(int index) => next_[index] - 1;

    int CellOf(int xi, int yi) => (uint)xi < (uint)width_ && (uint)yi < (uint)height_ ? yi * width_ + xi : width_ * height_;
}
