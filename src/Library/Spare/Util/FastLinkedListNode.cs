namespace VeltaLibrary;

public class FastLinkedListNode<T>
{
    public T Value = default!;
    public FastLinkedListNode<T>? Next;
    public FastLinkedListNode<T>? Previous;

    public FastLinkedListNode()
    {
    }

    public FastLinkedListNode(T value) => Value = value;
}
