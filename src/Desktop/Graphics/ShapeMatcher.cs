using System.Numerics;

namespace Desktop;

/// <summary>Finds the shapes that two pictures have in common, in the same order and as far in front of one another.</summary>
sealed class ShapeMatcher
{
    const int None = -1;

    int[] firsts_ = [];
    int[] nexts_ = [];
    int[] partners_ = [];
    int[] ranks_ = [];
    int[] order_ = [];
    int[] before_ = [];
    int[] ends_ = [];

    /// <returns>For each shape of the new picture its number in the old one, or -1.</returns>
    public ReadOnlySpan<int> Match(ShapeList old, ShapeList now)
    {
        int most = Math.Max(old.Count, now.Count);
        if (partners_.Length < most)
        {
            int room = (int)BitOperations.RoundUpToPowerOf2((uint)most);
            (nexts_, partners_, ranks_, order_, before_, ends_) = (new int[room], new int[room], new int[room], new int[room], new int[room], new int[room]);
            firsts_ = new int[room * 2];
        }
        var partners = partners_.AsSpan(0, now.Count);
        FindEqual(old, now, partners);
        KeepRising(partners);
        CompareDepths(old, now, partners);
        return partners;
    }

    void FindEqual(ShapeList old, ShapeList now, Span<int> partners)
    {
        int mask = firsts_.Length - 1;
        firsts_.AsSpan().Fill(None);
        for (int i = old.Count - 1; i >= 0; i--)
        {
            ref int first = ref firsts_[(int)old.Shapes[i].Sum & mask];
            (nexts_[i], first) = (first, i);
        }
        for (int i = 0; i < partners.Length; i++)
        {
            ulong sum = now.Shapes[i].Sum;
            ref int place = ref firsts_[(int)sum & mask];
            while (place != None && old.Shapes[place].Sum != sum)
                place = ref nexts_[place];
            partners[i] = place;
            // Whatever is drawn twice has two partners.
            if (place != None)
                place = nexts_[place];
        }
    }

    /// <summary>Shapes that have changed places in depth are no longer the same.</summary>
    void CompareDepths(ShapeList old, ShapeList now, Span<int> partners)
    {
        var ranks = ranks_.AsSpan(0, old.Count);
        ranks.Fill(None);
        var byDepth = now.ByDepth;
        for (int i = 0; i < byDepth.Length; i++)
            if (partners[byDepth[i]] != None)
                ranks[partners[byDepth[i]]] = i;

        byDepth = old.ByDepth;
        var order = order_.AsSpan(0, byDepth.Length);
        for (int i = 0; i < order.Length; i++)
            order[i] = ranks[byDepth[i]];
        KeepRising(order);
        for (int i = 0; i < order.Length; i++)
            ranks[byDepth[i]] = order[i];
        for (int i = 0; i < partners.Length; i++)
            if (partners[i] != None && now.Shapes[i].Depth != 0 && ranks[partners[i]] == None)
                partners[i] = None;
    }

    /// <summary>Keeps as many numbers as there are in rising order; the others become -1.</summary>
    void KeepRising(Span<int> numbers)
    {
        // ends_[n] tells where the row of n + 1 numbers ends that has the lowest end.
        int longest = 0;
        for (int i = 0; i < numbers.Length; i++)
        {
            int number = numbers[i];
            if (number == None)
                continue;
            int low = longest, high = longest;
            if (longest > 0 && numbers[ends_[longest - 1]] > number)
                low = 0;
            while (low < high)
            {
                int middle = (low + high) / 2;
                if (numbers[ends_[middle]] > number)
                    high = middle;
                else
                    low = middle + 1;
            }
            before_[i] = low > 0 ? ends_[low - 1] : None;
            ends_[low] = i;
            longest = Math.Max(longest, low + 1);
        }
        int kept = longest > 0 ? ends_[longest - 1] : None;
        for (int i = numbers.Length - 1; i >= 0; i--)
            if (i == kept)
                kept = before_[i];
            else
                numbers[i] = None;
    }
}
