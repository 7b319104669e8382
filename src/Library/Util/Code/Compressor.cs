using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>A Huffman coder whose output carries its code tree. The format is fixed by data that is stored and exchanged.</summary>
public static class Compressor
{
    const int HeadSize = 4;
    const int MaxDepth = 255;

    sealed class Node
    {
        public Node? parent_;
        public Node? left_;
        public Node? right_;
        public long weight_;
        public int value_;
    }

    /// <summary>Null and empty input come back unchanged.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static byte[]? Compress(byte[]? data)
    {
        if (data == null || data.Length == 0)
            return data;

        long start = JSystem.CurrentTimeMillis();
        var leaves = new Node?[256];
        var root = BuildTree(data, leaves);
        if (Config.PRINT && Config.LOG_COMPRESS)
            Log.Info("符号化時間=" + (JSystem.CurrentTimeMillis() - start));

        start = JSystem.CurrentTimeMillis();
        var codes = new bool[256][];
        long size = 0;
        for (int value = 0; value < leaves.Length; value++)
            if (leaves[value] is { } leaf)
            {
                codes[value] = CodeOf(leaf);
                size += leaf.weight_ * codes[value].Length;
            }
        var bits = new BitWriter(size + 256 * 11);
        WriteNode(bits, root);
        foreach (byte value in data)
            bits.Write(codes[value]);
        byte[] result = bits.ToArray();
        if (Config.PRINT && Config.LOG_COMPRESS)
            Log.Info("圧縮時間=" + (JSystem.CurrentTimeMillis() - start));
        return result;
    }

    /// <summary>Null and empty input come back unchanged. Damaged data is refused.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static byte[]? Expand(byte[]? data)
    {
        if (data == null || data.Length == 0)
            return data;
        if (data.Length < HeadSize)
            throw new ArgumentException($"{data.Length} bytes cannot hold the length");

        long start = JSystem.CurrentTimeMillis();
        int count = BinaryPrimitives.ReadInt32BigEndian(data);
        if (count < 1 || count > (data.Length - HeadSize) * 8L)
            throw new InvalidDataException($"{count} bits declared in {data.Length - HeadSize} bytes");
        var bits = new BitReader(data, HeadSize * 8L, count + HeadSize * 8L);
        var root = ReadNode(bits, 0);
        if (root.left_ == null)
            throw new InvalidDataException("a code tree of one leaf");

        var result = new ByteArrayOutputStream(data.Length);
        while (!bits.IsAtEnd)
        {
            var node = root;
            while (node.left_ != null)
                node = bits.Read() ? node.right_! : node.left_;
            StreamUtil.WriteByte(result, node.value_);
        }
        if (Config.PRINT && Config.LOG_COMPRESS)
            Log.Info("解凍時間=" + (JSystem.CurrentTimeMillis() - start));
        return result.ToByteArray();
    }

    static Node BuildTree(byte[] data, Node?[] leaves)
    {
        Span<int> weights = stackalloc int[256];
        foreach (byte value in data)
            weights[value]++;
        var list = new List<Node>(256);
        for (int value = 0; value < weights.Length; value++)
            if (weights[value] > 0)
                list.Add(leaves[value] = new Node { weight_ = weights[value], value_ = value });

        if (list.Count == 1)
            return Join(list[0], list[0]);
        while (list.Count > 1)
        {
            int lowest = FindLowest(list, -1);
            int second = FindLowest(list, lowest);
            list.Add(Join(list[second], list[lowest]));
            list.RemoveAt(Math.Max(lowest, second));
            list.RemoveAt(Math.Min(lowest, second));
        }
        return list[0];
    }

    static Node Join(Node left, Node right)
    {
        var node = new Node { left_ = left, right_ = right, weight_ = left.weight_ + right.weight_ };
        left.parent_ = right.parent_ = node;
        return node;
    }

    /// <summary>The lightest node; of equal ones the last.</summary>
    static int FindLowest(List<Node> list, int except)
    {
        int lowest = -1;
        for (int i = 0; i < list.Count; i++)
            if (i != except && (lowest < 0 || list[i].weight_ <= list[lowest].weight_))
                lowest = i;
        return lowest;
    }

    static bool[] CodeOf(Node leaf)
    {
        var code = new List<bool>();
        for (var node = leaf; node.parent_ is { } parent; node = parent)
            code.Add(parent.left_ != node);
        code.Reverse();
        return [.. code];
    }

    static void WriteNode(BitWriter bits, Node node)
    {
        bits.Write(node.left_ == null);
        if (node.left_ == null)
        {
            for (int i = 0; i < 8; i++)
                bits.Write((node.value_ >> i & 1) != 0);
            return;
        }
        WriteNode(bits, node.left_);
        bits.Write(false);
        WriteNode(bits, node.right_!);
    }

    static Node ReadNode(BitReader bits, int depth)
    {
        if (depth > MaxDepth)
            throw new InvalidDataException("a code tree deeper than any that is written");
        var node = new Node();
        if (bits.Read())
        {
            for (int i = 0; i < 8; i++)
                node.value_ |= (bits.Read() ? 1 : 0) << i;
            return node;
        }
        node.left_ = ReadNode(bits, depth + 1);
        if (bits.Read())
            throw new InvalidDataException("an inner node without its right child");
        node.right_ = ReadNode(bits, depth + 1);
        return node;
    }

    /// <summary>Bits behind the place of their count, the lowest of each byte first.</summary>
    sealed class BitWriter(long capacity)
    {
        byte[] buffer_ = new byte[checked((int)(HeadSize + (capacity + 7) / 8))];
        long at_ = HeadSize * 8L;

        public void Write(bool bit)
        {
            if (bit)
                buffer_[at_ >> 3] |= (byte)(1 << (int)(at_ & 7));
            at_++;
        }

        public void Write(bool[] bits)
        {
            foreach (bool bit in bits)
                Write(bit);
        }

        public byte[] ToArray()
        {
            BinaryPrimitives.WriteInt32BigEndian(buffer_, checked((int)(at_ - HeadSize * 8L)));
            Array.Resize(ref buffer_, (int)((at_ + 7) / 8));
            return buffer_;
        }
    }

    sealed class BitReader(byte[] data, long start, long end)
    {
        long at_ = start;

        public bool IsAtEnd => at_ >= end;

        public bool Read()
        {
            if (at_ >= end)
                throw new IndexOutOfRangeException("the compressed bits end in the middle of a code");
            bool bit = (data[at_ >> 3] >> (int)(at_ & 7) & 1) != 0;
            at_++;
            return bit;
        }
    }
}
