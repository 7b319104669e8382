using VeltaLibrary;

namespace Library.Tests.Util;

public class FastLinkedListTests
{
    [Fact]
    public void Elements_link_both_ways()
    {
        var list = new FastLinkedList<int>();
        FastLinkedListNode<int> two = list.AddAfter(null, 2);
        list.AddBefore(two, 1);
        list.AddAfter(two, 4);
        list.AddBefore(list.Last, 3);
        list.AddBefore(null, 0);
        Assert.Equal([0, 1, 2, 3, 4], Walk(list));
        Assert.Equal([4, 3, 2, 1, 0], WalkBack(list));
        list.Remove(two);
        list.RemoveFirst();
        list.RemoveLast();
        list.Remove(null);
        Assert.Equal([1, 3], Walk(list));
        Assert.Equal([3, 1], WalkBack(list));
        Assert.Equal(2, list.Count);
    }

    [Fact]
    public void Removed_nodes_come_back_last_first()
    {
        var list = new FastLinkedList<int>();
        for (int i = 0; i < 11; i++)
            list.AddLast(i);

        Assert.Equal(60, list.NodeCapacity);
        FastLinkedListNode<int> first = list.First!;
        FastLinkedListNode<int> last = list.Last!;
        list.Remove(first);
        list.Remove(last);
        Assert.Same(last, list.AddFirst(7));
        Assert.Same(first, list.AddFirst(8));
        while (list.First != null)
            list.RemoveFirst();

        Assert.Equal(60, list.FreeCapacity);
        Assert.Null(list.Last);
        list.Clear();
        Assert.Same(first, list.AddLast(1));
        Assert.Equal(1, list.Count);
    }

    [Fact]
    public void Searches_from_both_ends()
    {
        var list = new FastLinkedList<string>();
        FastLinkedListNode<string> first = list.AddLast("a");
        list.AddLast("b");
        FastLinkedListNode<string> last = list.AddLast("a");
        Assert.Same(first, list.Find("a"));
        Assert.Same(last, list.FindLast("a"));
        Assert.Null(list.Find("c"));
    }

    static IEnumerable<int> Walk(FastLinkedList<int> list)
    {
        for (FastLinkedListNode<int>? node = list.First; node != null; node = node.Next)
            yield return node.Value;
    }

    static IEnumerable<int> WalkBack(FastLinkedList<int> list)
    {
        for (FastLinkedListNode<int>? node = list.Last; node != null; node = node.Previous)
            yield return node.Value;
    }
}
