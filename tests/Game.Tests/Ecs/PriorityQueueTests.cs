/*
 * Checks the order in which PriorityQueue hands out its items, how it moves a changed item and
 * what it answers when empty. Nodes carry only f_, and the shared SmallestFirst comparer ranks the
 * smallest f_ highest, so a drained queue must give ascending values. Empty does the draining and
 * leaves nothing in the queue.
 */
namespace Town.Tests;

public sealed class PriorityQueueTests
{
    static readonly Astar.NodeComparer SmallestFirst = new();

    static Node Of(int f) => new() { f_ = f };

    static int[] Empty(PriorityQueue<Node> queue)
    {
        var order = new List<int>();
        while (queue.Count > 0)
            order.Add(queue.Dequeue().f_);
        return [.. order];
    }

    [Fact]
    public void WhatTheComparerPutsHighestComesOutFirst()
    {
        var random = new System.Random(7);
        // Two 3s and 200 draws from only 50 values force many ties, and the fixed seed repeats the
        // same sequence in each run.
        int[] values = [5, 3, 8, 3, .. Enumerable.Range(0, 200).Select(_ => random.Next(50))];
        var queue = new PriorityQueue<Node>(SmallestFirst);
        foreach (int value in values)
            queue.Enqueue(Of(value));
        Assert.Equal(values.Order(), Empty(queue));
    }

    [Theory]
    [InlineData(30, 1, new[] { 1, 10, 20, 40 })]
    [InlineData(10, 35, new[] { 20, 30, 35, 40 })]
    [InlineData(20, 20, new[] { 10, 20, 30, 40 })]
    public void AnUpdatedItemMovesToItsNewPlace(int from, int to, int[] order)
    {
        var queue = new PriorityQueue<Node>(SmallestFirst);
        foreach (int value in (int[])[40, 10, 30, 20])
            queue.Enqueue(Of(value));
        var changed = queue.Single(node => node.f_ == from);
        // The key changes while the node sits in the queue, so its place is stale until Update
        // runs: 30 turned into 1 must come out before 10.
        changed.f_ = to;
        queue.Update(changed);
        queue.Update(Of(0)); // not in the queue
        Assert.Equal(order, Empty(queue));
    }

    [Fact]
    public void AnEqualItemStaysBehindItsParent()
    {
        var queue = new PriorityQueue<Node>(SmallestFirst);
        var first = Of(3);
        queue.Enqueue(first);
        queue.Enqueue(Of(3));
        Assert.Same(first, queue.Peek());
        Assert.Equal("{ 3, 3, }", queue.ToString());
    }

    [Fact]
    public void AnEmptyQueueSaysSo()
    {
        using var host = new TestHost();
        var queue = new PriorityQueue<int>();
        queue.Enqueue(1);
        queue.Clear();
        Assert.Equal("{ }", queue.ToString());
        Assert.Throws<InvalidOperationException>(() => queue.Peek());
        Assert.Equal("PriorityQueue<T> が空です。", Assert.Throws<InvalidOperationException>(() => queue.Dequeue()).Message);
    }
}
