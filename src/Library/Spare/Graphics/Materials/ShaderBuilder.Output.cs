using System.Text;

namespace VeltaLibrary;

public partial class ShaderBuilder
{
    /// <summary>A level of options: one of the flags is taken, then one of the children follows.</summary>
    public class Node
    {
        public Node? Parent;
        public int[] Flags;
        public List<Node> Nodes = [];

        public Node(params int[]? flags) => Flags = flags is { Length: > 0 } ? [.. flags] : [0];

        Node(Node copy)
            : this(copy.Flags)
        {
            Parent = copy.Parent;
            foreach (var child in copy.Nodes)
                Add(child);
        }

        public static Node New(params int[]? flags) => new(flags);
        public static Node New(Node copy) => new(copy);

        public Node Clone() => new(this);

        public Node Top => Parent?.Top ?? this;

        public Node Add(params int[] flags) => Attach(new(flags));

        /// <summary>Appends a copy and returns it.</summary>
        public Node Add(Node node) => Attach(node.Clone());

        /// <summary>Replaces the children by copies of these.</summary>
        public void Add(params Node[] nodes)
        {
            Nodes = [];
            foreach (var node in nodes)
                Add(node);
        }

        Node Attach(Node child)
        {
            child.Parent = this;
            Nodes.Add(child);
            return child;
        }
    }

    /// <summary>For developers: writes every shader that drawing can ask for into the data folder.</summary>
    public static void OutputShaders()
    {
        foreach (int bits in GetAllShaders())
            Storage.Write(Storage.MEDIA_DATAFOLDER, false, "shader/" + GetName(bits) + ".shader", Encoding.UTF8.GetBytes(Indent(GetCode(bits))));
    }

    internal static HashSet<int> GetAllShaders()
    {
        var found = new HashSet<int>();
        Collect(MakeTree(), 0, found);
        return found;
    }

    static void Collect(Node node, int bits, HashSet<int> found)
    {
        foreach (int flag in node.Flags)
        {
            if (node.Nodes.Count == 0)
                found.Add(bits | flag);
            foreach (var child in node.Nodes)
                Collect(child, bits | flag, found);
        }
    }

    static Node MakeTree()
    {
        int[] clear = [NAMEBIT_CLEAR_COLOR, NAMEBIT_CLEAR_DEPTH, NAMEBIT_CLEAR_STENCIL];
        int[] classes = [0, NAMEBIT_TRANSPARENT, NAMEBIT_ALPHATEST];
        int[] orders = [0, NAMEBIT_OPATRANS1, NAMEBIT_OPATRANS2];
        var root = new Node();
        root.Add(clear).Add(clear).Add(clear);

        var gui = root.Add(NAMEBIT_GUI).Add(0, NAMEBIT_TEXTURE);
        gui.Add(NAMEBIT_SETCLIP).Add(0, NAMEBIT_MASKMODE);
        var guiColors = gui.Add(0, NAMEBIT_USECLIP, NAMEBIT_USECLIP | NAMEBIT_FIGURECLIP).Add(0, NAMEBIT_BLEND, NAMEBIT_UNTICOLOR);
        guiColors.Add(NAMEBIT_ADD, NAMEBIT_SUB).Add(NAMEBIT_INDEX0, NAMEBIT_INDEX1, NAMEBIT_INDEX2);
        guiColors.Add(NAMEBIT_OPAQUE, 0);

        var others = root.Add(0).Add(0, NAMEBIT_TEXTURE);
        others.Add(NAMEBIT_SETCLIP).Add(0, NAMEBIT_MASKMODE);
        var colors = others.Add(0, NAMEBIT_USECLIP, NAMEBIT_USECLIP | NAMEBIT_FIGURECLIP).Add(0, NAMEBIT_BLEND, NAMEBIT_UNTICOLOR);
        colors.Add(NAMEBIT_ADD, NAMEBIT_SUB).Add(NAMEBIT_INDEX0, NAMEBIT_INDEX1, NAMEBIT_INDEX2).Add(classes).Add(orders);
        colors.Add(NAMEBIT_OPAQUE, 0).Add(classes).Add(classes).Add(orders);
        return root;
    }

    /// <summary>Drops blank lines and indents by one tab for each open brace.</summary>
    static string Indent(string code)
    {
        var text = new StringBuilder();
        int depth = 0;
        foreach (string row in code.Replace("\t", "    ").Split('\n'))
        {
            string line = row.Trim();
            if (line.Length == 0)
                continue;
            text.Append('\t', Math.Max(line[0] == '}' ? depth - 1 : depth, 0)).Append(line).Append('\n');
            depth += line.Count(c => c == '{') - line.Count(c => c == '}');
        }
        return text.ToString();
    }
}
