/*
 * Starts before the first item, so MoveNext must come before Current, and reads the list's Count
 * afresh at each step forward.
 */
using System.Collections;

namespace Town;

/// <summary>Walks over a <see cref="Darray{T}"/>, also backwards.</summary>
public sealed class DarrayEnumerator<T>(Darray<T> myList) : IEnumerator<T>
{
    int index_ = -1;
    Darray<T>? myList_ = myList;

    public T Current => myList_![index_];

    object? IEnumerator.Current => Current;

    public bool MoveNext() => ++index_ < myList_!.Count;

    public void MovePrev() => index_--;

    public void Reset() => index_ = -1;

    public void Dispose()
    {
        myList_?.OnDisposeEnumerator();
        // Lets a second Dispose pass without another Pop on the list.
        myList_ = null;
    }
}
