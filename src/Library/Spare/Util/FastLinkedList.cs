namespace VeltaLibrary;

/// <summary>A linked list that keeps its removed nodes and hands them out again, so that steady use allocates nothing. Walk it along the nodes' links.</summary>
public class FastLinkedList<T>
{
    public const int EXPAND = 50;

    const int InitialNodes = 10;

    int bufIndex_;
    FastLinkedListNode<T>[] buf_ = [];
    int invalidListNum_;
    FastLinkedListNode<T>[] invalidList_ = new FastLinkedListNode<T>[InitialNodes];
    int count_;

    public FastLinkedList() => GrowNodes(InitialNodes);

    public FastLinkedListNode<T>? First { get; private set; }

    public FastLinkedListNode<T>? Last { get; private set; }

    public int Count => count_;

    internal int NodeCapacity => buf_.Length;

    internal int FreeCapacity => invalidList_.Length;

    /// <summary>Every node is handed out again from now on: keep none.</summary>
    public void Clear()
    {
        bufIndex_ = 0;
        invalidListNum_ = 0;
        count_ = 0;
        First = null;
        Last = null;
    }

    public FastLinkedListNode<T> AddFirst(T value) => Link(Add(value), null, First);

    public FastLinkedListNode<T> AddLast(T value) => Link(Add(value), Last, null);

    /// <summary>At the end when <paramref name="node"/> is null.</summary>
    public FastLinkedListNode<T> AddAfter(FastLinkedListNode<T>? node, T value)
    {
        if (First is null)
            return AddFirst(value);

        return node is null ? AddLast(value) : Link(Add(value), node, node.Next);
    }

    /// <summary>At the front when <paramref name="node"/> is null.</summary>
    public FastLinkedListNode<T> AddBefore(FastLinkedListNode<T>? node, T value) =>
        First is null || node is null ? AddFirst(value) : Link(Add(value), node.Previous, node);

    public void Remove(FastLinkedListNode<T>? node)
    {
        if (node is null)
            return;

        if (node.Previous != null)
            node.Previous.Next = node.Next;

        if (node.Next != null)
            node.Next.Previous = node.Previous;

        if (node == First)
            First = node.Next;

        if (node == Last)
            Last = node.Previous;

        if (invalidListNum_ == invalidList_.Length)
            Array.Resize(ref invalidList_, invalidList_.Length + EXPAND);

        invalidList_[invalidListNum_++] = node;
        count_--;
    }

    public void RemoveFirst() => Remove(First);

    public void RemoveLast() => Remove(Last);

    public FastLinkedListNode<T>? Find(T value)
    {
        FastLinkedListNode<T>? node = First;
        while (node != null && !EqualityComparer<T>.Default.Equals(node.Value, value))
            node = node.Next;

        return node;
    }

    public FastLinkedListNode<T>? FindLast(T value)
    {
        FastLinkedListNode<T>? node = Last;
        while (node != null && !EqualityComparer<T>.Default.Equals(node.Value, value))
            node = node.Previous;

        return node;
    }

    FastLinkedListNode<T> Link(FastLinkedListNode<T> node, FastLinkedListNode<T>? previous, FastLinkedListNode<T>? next)
    {
        node.Previous = previous;
        node.Next = next;
        if (previous is null)
            First = node;
        else
            previous.Next = node;

        if (next is null)
            Last = node;
        else
            next.Previous = node;

        return node;
    }

    FastLinkedListNode<T> Add(T value)
    {
        if (invalidListNum_ == 0 && bufIndex_ == buf_.Length)
            GrowNodes(EXPAND);

        FastLinkedListNode<T> node = invalidListNum_ > 0 ? invalidList_[--invalidListNum_] : buf_[bufIndex_++];
        node.Value = value;
        count_++;
        return node;
    }

    void GrowNodes(int added)
    {
        int made = buf_.Length;
        Array.Resize(ref buf_, made + added);
        for (int i = made; i < buf_.Length; i++)
            buf_[i] = new FastLinkedListNode<T>();
    }
}
