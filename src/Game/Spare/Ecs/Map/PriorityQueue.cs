/*
 * Keeps items in a binary heap inside a list, where no parent is ordered below its children, so
 * the front is at index 0. Enqueue lets an item rise from the end, Dequeue lets the last item sink
 * from the front, and Update does either. Place reports each new index to OnPlaced, which a
 * subclass can use to remember where items lie.
 */
using System.Collections;
using System.Text;

namespace Town;

/// <summary>A heap whose front is what the comparer orders highest. Equal items keep no order among themselves.</summary>
public class PriorityQueue<T> : IEnumerable<T>
{
    const int DefaultCapacity = 16;

    readonly List<T> heap_;
    readonly IComparer<T> comparer_;

    public PriorityQueue() : this(DefaultCapacity) { }

    public PriorityQueue(int capacity) : this(capacity, Comparer<T>.Default) { }

    public PriorityQueue(IComparer<T> comparer) : this(DefaultCapacity, comparer) { }

    public PriorityQueue(int capacity, IComparer<T> comparer)
    {
        heap_ = new(capacity);
        comparer_ = comparer;
    }

    public int Count => heap_.Count;

    protected T this[int index] => heap_[index];

    public void Clear() => heap_.Clear();

    public void Enqueue(T item)
    {
        heap_.Add(item);
        CascadeUp(item, heap_.Count - 1);
    }

    public T Dequeue()
    {
        // Peek throws on an empty queue before anything is changed.
        T front = Peek();
        int last = heap_.Count - 1;
        T moved = heap_[last];
        heap_.RemoveAt(last);
        // When the only item was taken, there is no place left to fill.
        if (last > 0)
            CascadeDown(moved, 0);
        return front;
    }

    public T Peek() => heap_.Count > 0 ? heap_[0] : throw new InvalidOperationException(Language.LT("PriorityQueue<T> が空です。"));

    /// <summary>Moves an item whose priority has changed to its new place.</summary>
    public void Update(T item)
    {
        // The item must already carry its new priority. One that is not in the queue is ignored.
        int i = IndexOf(item);
        if (i < 0)
            return;
        // Only one direction can be needed: an item ordered above its parent rises, and any other
        // sinks or stays.
        if (i > 0 && comparer_.Compare(heap_[(i - 1) / 2], item) < 0)
            CascadeUp(item, i);
        else
            CascadeDown(item, i);
    }

    /// <summary>The items as they lie in the heap, not by priority.</summary>
    public IEnumerator<T> GetEnumerator()
    {
        foreach (T item in heap_)
            yield return item;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString()
    {
        var text = new StringBuilder("{ ");
        foreach (T item in heap_)
            text.Append(item).Append(", ");
        return text.Append('}').ToString();
    }

    /// <summary>
    /// Searches the whole list by equality; a subclass that records indexes in OnPlaced can answer
    /// faster.
    /// </summary>
    protected virtual int IndexOf(T item) => heap_.IndexOf(item);

    /// <summary>Called for every item that is put to a place.</summary>
    protected virtual void OnPlaced(T item, int index) { }

    void CascadeUp(T item, int i)
    {
        while (i > 0)
        {
            // The children of i lie at 2i + 1 and 2i + 2, so from index 5 the way up goes through
            // 2 to 0.
            int parent = (i - 1) / 2;
            T above = heap_[parent];
            if (comparer_.Compare(above, item) >= 0)
                break;
            Place(above, i);
            i = parent;
        }
        Place(item, i);
    }

    void CascadeDown(T item, int i)
    {
        for (int child = 2 * i + 1; child < heap_.Count; child = 2 * i + 1)
        {
            // The higher child must move up, or it would end below its lower sibling.
            if (child + 1 < heap_.Count && comparer_.Compare(heap_[child + 1], heap_[child]) > 0)
                child++;
            T below = heap_[child];
            if (comparer_.Compare(below, item) <= 0)
                break;
            Place(below, i);
            i = child;
        }
        // The item is written once, when its place is known; until then only the others shift.
        Place(item, i);
    }

    void Place(T item, int i)
    {
        heap_[i] = item;
        OnPlaced(item, i);
    }
}
