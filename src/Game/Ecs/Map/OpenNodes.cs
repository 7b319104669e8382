using System.Numerics;

namespace Town;

/// <summary>
/// The nodes that a search has yet to look at, the smallest estimate first. A heap in the order of <see cref="PriorityQueue{T}"/>, so ways stay
/// the same; but it moves numbers instead of nodes, which makes a search through a whole town several times faster.
/// </summary>
sealed class OpenNodes
{
    Node[][] nodes_ = [];

    /// <summary>The estimate, then the number of the node.</summary>
    ulong[] heap_ = new ulong[256];

    /// <summary>Where each node lies in the heap, by its number.</summary>
    int[] places_ = [];

    int rowBits_;

    public int Count { get; private set; }

    public void Begin(NodeGraph graph)
    {
        Count = 0;
        nodes_ = graph.GetNodes();
        rowBits_ = BitOperations.Log2((uint)graph.width) + 1;
        if (places_.Length < graph.height << rowBits_)
            places_ = new int[graph.height << rowBits_];
    }

    public void Enqueue(Node node)
    {
        if (Count == heap_.Length)
            Array.Resize(ref heap_, Count * 2);
        MoveUp(Pack(node), Count++);
    }

    public Node Dequeue()
    {
        uint first = (uint)heap_[0];
        ulong last = heap_[--Count];
        if (Count > 0)
            MoveDown(last, 0);
        return nodes_[first >> rowBits_][first & ((1u << rowBits_) - 1)];
    }

    /// <summary>Moves a node whose estimate has changed to its new place.</summary>
    public void Update(Node node)
    {
        ulong item = Pack(node);
        int i = places_[(uint)item];
        if (i > 0 && heap_[(i - 1) / 2] >> 32 > item >> 32)
            MoveUp(item, i);
        else
            MoveDown(item, i);
    }

    ulong Pack(Node node) => ((ulong)(uint)node.f_ << 32) | (uint)(node.yi_ << rowBits_ | node.xi_);

    void MoveUp(ulong item, int i)
    {
        var heap = heap_;
        while (i > 0)
        {
            int parent = (i - 1) >> 1;
            ulong above = heap[parent];
            if (above >> 32 <= item >> 32)
                break;
            heap[i] = above;
            places_[(uint)above] = i;
            i = parent;
        }
        heap[i] = item;
        places_[(uint)item] = i;
    }

    void MoveDown(ulong item, int i)
    {
        var heap = heap_.AsSpan(0, Count);
        int[] places = places_;
        for (int child = (2 * i) + 1; child < heap.Length; child = (2 * i) + 1)
        {
            ulong below = heap[child];
            if (child + 1 < heap.Length)
            {
                // Without a branch: which of the two is nearer can't be foretold.
                ulong right = heap[child + 1];
                int isRight = right >> 32 < below >> 32 ? 1 : 0;
                below = isRight != 0 ? right : below;
                child += isRight;
            }
            if (item >> 32 <= below >> 32)
                break;
            heap[i] = below;
            places[(uint)below] = i;
            i = child;
        }
        heap[i] = item;
        places[(uint)item] = i;
    }
}
