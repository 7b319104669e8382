namespace VeltaLibrary;

/// <summary>The open cells of a path search, those with the best prospect in front. A ring that grows.</summary>
sealed class PassQueue
{
    PassNode[] nodes_ = new PassNode[256];
    int front_;

    public int Count { get; private set; }

    public void Clear()
    {
        front_ = 0;
        Count = 0;
    }

    public PassNode Take()
    {
        PassNode node = nodes_[front_];
        front_ = (front_ + 1) & (nodes_.Length - 1);
        Count--;
        node.Flag = BitUtil.Off(node.Flag, PassNode.FLAG_QUEUE);
        return node;
    }

    /// <summary>Puts a cell behind those with an equal prospect, or one that waits already before them.</summary>
    public void Put(PassNode node)
    {
        if (node.IsQueue)
        {
            MoveForward(node);
            return;
        }

        if (Count == nodes_.Length)
            Grow();

        int place = Count++;
        for (; place > 0 && At(place - 1).Hcost > node.Hcost; place--)
            At(place) = At(place - 1);

        At(place) = node;
        node.Flag = (sbyte)BitUtil.On(node.Flag, PassNode.FLAG_QUEUE);
    }

    void MoveForward(PassNode node)
    {
        int place = 0;
        while (At(place).Hcost < node.Hcost)
            place++;

        int old = place;
        while (At(old) != node)
            old++;

        for (; old > place; old--)
            At(old) = At(old - 1);

        At(place) = node;
    }

    ref PassNode At(int place) => ref nodes_[(front_ + place) & (nodes_.Length - 1)];

    void Grow()
    {
        var grown = new PassNode[nodes_.Length * 2];
        for (int i = 0; i < Count; i++)
            grown[i] = At(i);

        nodes_ = grown;
        front_ = 0;
    }
}
