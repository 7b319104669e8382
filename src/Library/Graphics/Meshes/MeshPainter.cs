/*
 * Merges the sorted layer meshes of its sources into a list of commands and then runs that list on
 * the device. Draw takes one queue number at a time: unblended groups become commands directly,
 * while blended primitives are gathered as pieces, sorted by depth and copied into a shared
 * triangle stream. Run then fits the projection to the depths in use, uploads the stream and
 * issues the commands in order. Commands, pieces and stream are static and reused, so one Draw
 * must end before another begins.
 */
namespace VeltaLibrary;

/// <summary>
/// Draws the finished meshes of one or more managers into the active target, layer after layer and queue after queue.
/// What leaves a depth is drawn by material; blended pictures go from back to front, in call order where depths are equal.
/// </summary>
static class MeshPainter
{
    /// <summary>A manager's meshes and where they lie in the target.</summary>
    public struct Source
    {
        public MeshManager? Manager;
        public Matrix4x4 Transform;
        /// <summary>
        /// Draw moves this on to the end, so a source must have it back at 0 before it is drawn
        /// again.
        /// </summary>
        public int Position;

        /// <summary>The next entry in drawing order, if there is one.</summary>
        public readonly MeshManager.LayerMesh? Next => Position < Manager?.layerMeshesNum_ ? Manager.layerMeshes_[Position] : null;
    }

    struct Command
    {
        public Material Material;
        /// <summary>
        /// Null means that the triangles lie in the shared stream, from index First on.
        /// </summary>
        public IMesh? Mesh;
        public int First;
        public int Count;
        /// <summary>
        /// Index of the source whose transform applies, or NoSource.
        /// </summary>
        public int Source;
        public bool BeginsLayer;
    }

    struct Piece
    {
        public MeshBuilder.Group Group;
        public int Primitive;
        public int Source;
    }

    /// <summary>Stands for triangles that lie in the target's own coordinates already.</summary>
    const int NoSource = -1;

    /// <summary>Up to here neighbouring pictures stay apart in 24 bits.</summary>
    const float MostSharedDepths = 1_000_000;

    /// <summary>
    /// The depth range is widened to multiples of this, so that small changes in depth leave the
    /// projection as it was.
    /// </summary>
    const float DepthGrid = 32_768;

    /// <summary>Something has left a depth since the screen's depths were last cleared.</summary>
    public static bool HasLeftDepth = true;

    static readonly TriangleStream stream_ = new();
    static readonly Source[] single_ = new Source[1];
    static Command[] commands_ = new Command[64];
    static int commandCount_;
    /// <summary>
    /// This and the next two arrays grow together and must keep the same length. The sort moves
    /// only keys and order numbers; the pieces stay in place.
    /// </summary>
    static Piece[] pieces_ = new Piece[256];
    static ulong[] pieceKeys_ = new ulong[256];
    static int[] pieceOrder_ = new int[256];
    static int pieceCount_;

    public static void Draw(MeshManager manager, in Matrix4x4 transform, int width, int height)
    {
        if (manager.layerMeshesNum_ == 0)
            return;
        // A fresh Source starts at position 0.
        single_[0] = new() { Manager = manager, Transform = transform };
        Draw(single_, width, height, null);
    }

    /// <param name="drawn">Takes the materials that were used.</param>
    public static void Draw(Span<Source> sources, int width, int height, List<Material>? drawn)
    {
        stream_.Clear();
        commandCount_ = 0;
        int? lastLayer = null;
        // Each pass takes the lowest queue still waiting and uses up its entries in source after
        // source. With queues 0 and 5 in one source and 5 in another, the passes are 0, then 5
        // from both. This relies on each manager's entries being sorted by Queue.
        while (FindNextQueue(sources) is { } queue)
        {
            pieceCount_ = 0;
            int firstCommand = commandCount_, layer = lastLayer ?? 0;
            for (int s = 0; s < sources.Length; s++)
            {
                for (; sources[s].Next is { } entry && entry.Queue == queue; sources[s].Position++)
                {
                    layer = entry.Layer.layer;
                    drawn?.Add(entry.Material);
                    if (entry.Material.IsBlended)
                        AddPieces(entry, s);
                    else
                        AddGroups(entry, s, sources[s].Manager!.dynamic_);
                }
            }
            // Comes after the loop over the sources, so the blended pieces of a queue lie over its
            // unblended groups and are sorted across sources.
            DrawPieces(sources);
            // The mark goes on the first command of a pass whose layer differs from that of the
            // pass before. The very first layer gets none, which CountLayers allows for.
            if (firstCommand < commandCount_ && lastLayer is { } last && last != layer)
                commands_[firstCommand].BeginsLayer = true;
            lastLayer = layer;
        }
        if (commandCount_ > 0)
            Run(sources, width, height);
    }

    static int? FindNextQueue(Span<Source> sources)
    {
        int? queue = null;
        // A comparison with null is false, so the negated test accepts the first entry found. When
        // no source has an entry left the result stays null and ends the loop in Draw.
        foreach (ref var source in sources)
            if (source.Next is { } entry && !(queue <= entry.Queue))
                queue = entry.Queue;
        return queue;
    }

    /// <summary>
    /// The returned reference holds only until the next call, which may move the array. First is
    /// taken from the stream here, so the command's indices must be added afterwards.
    /// </summary>
    static ref Command AddCommand(Material material, int source)
    {
        if (commandCount_ == commands_.Length)
            Array.Resize(ref commands_, commandCount_ * 2);
        ref var command = ref commands_[commandCount_++];
        command = new() { Material = material, Source = source, First = stream_.IndexCount };
        return ref command;
    }

    static void AddGroups(MeshManager.LayerMesh entry, int source, bool isDynamic)
    {
        var groups = entry.Layer.groups;
        for (int i = 0; i < groups.Count; i++)
        {
            var group = groups[i];
            // Groups emptied by Reset stay in the list.
            if (group.indexCount == 0)
                continue;
            ref var command = ref AddCommand(entry.Material, source);
            command.Count = group.indexCount;
            if (!isDynamic)
            {
                // A lasting mesh is converted here if that has not happened yet. It has its own
                // indices, so the command starts at 0.
                command.Mesh = group.mesh ?? group.Convert();
                command.First = 0;
                continue;
            }
            // Must be read before the vertices are added. With 100 vertices in the stream, the
            // group's index 3 becomes 103. The vertices are copied untransformed, because the
            // command carries the source's matrix.
            int head = stream_.VertexCount;
            group.verticies.AsSpan(0, group.vertexCount).CopyTo(stream_.AddVertices(group.vertexCount));
            var indices = stream_.AddIndices(group.indexCount);
            for (int n = 0; n < indices.Length; n++)
                indices[n] = group.indicies[n] + head;
        }
    }

    static void AddPieces(MeshManager.LayerMesh entry, int source)
    {
        var groups = entry.Layer.groups;
        for (int i = 0; i < groups.Count; i++)
        {
            int count = groups[i].primitiveCount_;
            if (pieces_.Length < pieceCount_ + count)
            {
                // At least doubles, and goes further when one group alone needs more.
                int room = Math.Max(pieces_.Length * 2, pieceCount_ + count);
                Array.Resize(ref pieces_, room);
                Array.Resize(ref pieceKeys_, room);
                Array.Resize(ref pieceOrder_, room);
            }
            for (int n = 0; n < count; n++)
                pieces_[pieceCount_++] = new() { Group = groups[i], Primitive = n, Source = source };
        }
    }

    static void DrawPieces(Span<Source> sources)
    {
        if (pieceCount_ == 0)
            return;
        SortPieces(sources);
        Material? material = null;
        int command = 0;
        for (int i = 0; i < pieceCount_; i++)
        {
            ref var piece = ref pieces_[pieceOrder_[i]];
            // Neighbours in depth order with the same material share a command. Materials A, A, B,
            // A give three commands, since joining the last A to the first would break the order.
            if (material != piece.Group.builder.material)
            {
                material = piece.Group.builder.material;
                // CopyPiece has already applied the transforms, so pieces from several sources can
                // share this command.
                AddCommand(material, NoSource);
                // Keeps the index and not the reference, which a later AddCommand could leave
                // pointing at the old array.
                command = commandCount_ - 1;
            }
            commands_[command].Count += CopyPiece(piece, sources[piece.Source].Transform);
        }
    }

    static void SortPieces(Span<Source> sources)
    {
        bool isSorted = true;
        for (int i = 0; i < pieceCount_; i++)
        {
            ref var primitive = ref pieces_[i].Group.primitives_[pieces_[i].Primitive];
            int source = pieces_[i].Source;
            uint bits = BitConverter.SingleToUInt32Bits(primitive.Depth + sources[source].Transform.M43);
            // Turns the float's bits into an unsigned number that rises with the depth: negative
            // values are inverted, others get the top bit. The key inverts it again so that the
            // farthest comes first: depth 2 gives 3FFFFFFF and depth 1 gives 407FFFFF in
            // hexadecimal.
            uint ascending = (bits & 0x8000_0000) != 0 ? ~bits : bits | 0x8000_0000;
            // Below the depth come 6 bits of source and 26 bits of call order, which settle equal
            // depths. This holds for source numbers below 64 and orders below 67,108,864.
            pieceKeys_[i] = ((ulong)~ascending << 32) | ((uint)source << 26) | (uint)primitive.Order;
            pieceOrder_[i] = i;
            isSorted &= i == 0 || pieceKeys_[i - 1] <= pieceKeys_[i];
        }
        if (!isSorted)
            Array.Sort(pieceKeys_, pieceOrder_, 0, pieceCount_);
    }

    static int CopyPiece(in Piece piece, in Matrix4x4 transform)
    {
        var group = piece.Group;
        var primitive = group.primitives_[piece.Primitive];
        // A primitive stores only where it starts; it ends where the next one starts, or at the
        // group's counts if it is the last.
        bool isLast = piece.Primitive + 1 == group.primitiveCount_;
        int endVertex = isLast ? group.vertexCount : group.primitives_[piece.Primitive + 1].FirstVertex;
        int endIndex = isLast ? group.indexCount : group.primitives_[piece.Primitive + 1].FirstIndex;

        // Read before the vertices are added, and it may be negative: with FirstVertex 40 and 12
        // vertices in the stream it is -28, and index 41 becomes 13.
        int offset = stream_.VertexCount - primitive.FirstVertex;
        var vertices = stream_.AddVertices(endVertex - primitive.FirstVertex);
        group.verticies.AsSpan(primitive.FirstVertex, vertices.Length).CopyTo(vertices);
        if (!transform.IsIdentity)
            foreach (ref var vertex in vertices)
                vertex.Position = Vector3.Transform(vertex.Position, transform);

        var indices = stream_.AddIndices(endIndex - primitive.FirstIndex);
        for (int i = 0; i < indices.Length; i++)
            indices[i] = group.indicies[primitive.FirstIndex + i] + offset;
        return indices.Length;
    }

    static void Run(Span<Source> sources, int width, int height)
    {
        // The projection covers just the depths in use, centred on 0 where numbers are finest:
        // neighbouring pictures stay apart, however many there are.
        float nearest = float.MaxValue, farthest = float.MinValue;
        foreach (ref var source in sources)
        {
            if (source.Manager is not { layerMeshesNum_: > 0 } manager)
                continue;
            // Only M43 is added, so a transform may shift depths but not scale or tilt them.
            nearest = Math.Min(nearest, manager.nearest_ + source.Transform.M43);
            farthest = Math.Max(farthest, manager.farthest_ + source.Transform.M43);
        }
        // One picture more in front must not move all others: what stays as it is need not be drawn anew.
        nearest = MathF.Floor(nearest / DepthGrid) * DepthGrid;
        // Depths from 1,490,000 to 1,498,976 widen to 1,474,560 and 1,507,328, with the middle at
        // 1,490,944.
        farthest = MathF.Ceiling(farthest / DepthGrid) * DepthGrid;
        float middle = (nearest + farthest) / 2;

        var device = GameHost.Current.Graphics;
        device.SetViewport(0, 0, width, height);
        // The extra 2 leaves a unit of room at either end and keeps the divisor above zero when
        // both ends fall on the same multiple.
        float depths = (farthest - nearest) + 2;
        // Each layer covers those before it. Clearing the depths between them is dear where the processor draws: the layers share them instead.
        int layers = CountLayers(), layer = 0;
        // A range of 32,770 with 3 layers needs 98,310 and is shared; with 40 layers it would need
        // 1,310,800, so the depths are cleared between layers.
        bool sharesDepths = depths * layers < MostSharedDepths;
        var projection = MakeProjection(width, height, sharesDepths ? depths * layers : depths);
        if (sharesDepths)
            projection.M43 = 1 - 1f / layers;
        device.SetProjection(projection);
        sources[0].Manager?.graphics_.ApplyGLClip(device);
        var stream = stream_.IndexCount > 0 ? stream_.Upload(device) : null;
        for (int i = 0; i < commandCount_; i++)
        {
            ref var command = ref commands_[i];
            if (command.BeginsLayer && sharesDepths)
            {
                layer++;
                // Moves to the middle of the next nearer slice. With 4 layers the centres are
                // 0.75, 0.25, -0.25 and -0.75, so a later layer covers the earlier ones whatever
                // its own depths.
                projection.M43 = 1 - (2 * layer + 1f) / layers;
                device.SetProjection(projection);
            }
            else if (command.BeginsLayer)
            {
                device.Clear(ClearBuffers.Depth, default);
            }
            var transform = command.Source == NoSource ? Matrix4x4.Identity : sources[command.Source].Transform;
            // Changes a local copy, and brings the depths to lie around 0 as the projection
            // expects.
            transform.M43 -= middle;
            HasLeftDepth |= command.Material.GetShader().State.DepthWrite;
            command.Material.Draw(device, command.Mesh ?? stream!, command.First, command.Count, transform);
            // Lets go of the material and mesh, which the static array would otherwise keep alive.
            command = default;
        }
    }

    static int CountLayers()
    {
        // Starts at 1 because the first layer carries no mark.
        int layers = 1;
        for (int i = 0; i < commandCount_; i++)
            if (commands_[i].BeginsLayer)
                layers++;
        return layers;
    }

    /// <summary>Pixels from the lower left corner; depths around 0, the smallest nearest.</summary>
    public static Matrix4x4 MakeProjection(int width, int height, float depths)
    {
        var projection = Matrix4x4.Identity;
        projection.M11 = 2f / width;
        projection.M22 = 2f / height;
        // Maps half of depths on either side of 0 to -1 and 1. Across, pixel 0 of a width of 800
        // goes to -1, 400 to 0 and 800 to 1.
        projection.M33 = 2f / depths;
        projection.M41 = projection.M42 = -1;
        return projection;
    }
}
