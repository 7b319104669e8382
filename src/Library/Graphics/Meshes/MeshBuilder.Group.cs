/*
 * Collects the vertices, indices and primitives of one mesh in pooled arrays that grow as needed.
 * The counts tell how much of each array is in use; what lies beyond them is old data.
 * AddPrimitive notes where a primitive starts, so it must come before that primitive's vertices
 * and indices, and Convert loads the used parts into the mesh. Removal takes two steps:
 * RemoveIndex marks places, and UpdateRemoveMesh later closes the gaps and corrects indices,
 * records and primitives. Dispose returns the arrays to the pool, after which the group can be
 * filled again.
 */
using System.Buffers;

namespace VeltaLibrary;

public sealed partial class MeshBuilder
{
    /// <summary>One mesh: vertices and triangles with their numbers in it.</summary>
    public sealed class Group(MeshBuilder builder)
    {
        const int MaxVertices = 59_999;
        const int MaxIndices = 55_000;

        /// <summary>One picture or shape of a blended material, which is drawn at its own place in the depth order.</summary>
        internal struct Primitive
        {
            public int FirstVertex;
            public int FirstIndex;
            public float Depth;
            public int Order;
        }

        public readonly MeshBuilder builder = builder;

        /// <summary>Made when the triangles are to stay for more than one frame.</summary>
        public IMesh? mesh;

        public int vertexCount;
        public MeshVertex[] verticies = [];
        public int indexCount;
        public int[] indicies = [];

        /// <summary>The first vertex of the shape that is being added.</summary>
        public int head;

        public readonly List<int> removeIndicies = [];

        /// <summary>Got or lost triangles since the last painting ended.</summary>
        public bool change;

        internal Primitive[] primitives_ = [];
        internal int primitiveCount_;

        /// <summary>
        /// Only a report: the adding methods do not check it and grow past it. It turns true at
        /// 60,000 vertices or 55,000 indices.
        /// </summary>
        internal bool IsFull => vertexCount > MaxVertices || indexCount >= MaxIndices;

        /// <summary>
        /// Keeps the arrays and the mesh, so refilling needs no new memory.
        /// </summary>
        internal void Reset() => vertexCount = indexCount = head = primitiveCount_ = 0;

        internal void ReserveVertices(int add)
        {
            // Asks for half as much again, so that steady adding seldom copies: with 100 vertices
            // in a full array, adding 4 asks for 100 + 4 + 50 + 16 = 170.
            if (verticies.Length < vertexCount + add)
                Grow(ref verticies, vertexCount, vertexCount + add + (vertexCount / 2) + 16);
        }

        internal void AddVertex(float x, float y, float depth, float u, float v, Rgba32 color)
        {
            if (vertexCount == verticies.Length)
                ReserveVertices(1);
            ref var vertex = ref verticies[vertexCount++];
            vertex.Position = new(x, y, depth);
            vertex.TexCoord = new(u, v);
            vertex.Color = color;
        }

        /// <summary>
        /// The caller must fill the whole span, which may hold old numbers, and must do so before
        /// the next call, because growing gives this array back to the pool.
        /// </summary>
        internal Span<int> AddIndices(int count)
        {
            if (indicies.Length < indexCount + count)
                Grow(ref indicies, indexCount, indexCount + count + (indexCount / 2) + 24);
            indexCount += count;
            return indicies.AsSpan(indexCount - count, count);
        }

        internal void AddPrimitive(float depth, int order)
        {
            if (primitiveCount_ == primitives_.Length)
                Grow(ref primitives_, primitiveCount_, Math.Max(primitiveCount_ * 2, 16));
            primitives_[primitiveCount_++] = new() { FirstVertex = vertexCount, FirstIndex = indexCount, Depth = depth, Order = order };
        }

        /// <summary>
        /// May be called again after changes: the mesh is made once and then loaded anew.
        /// </summary>
        internal IMesh Convert()
        {
            mesh ??= GameHost.Current.Graphics.CreateMesh();
            mesh.SetVertices(verticies.AsSpan(0, vertexCount));
            mesh.SetIndices(indicies.AsSpan(0, indexCount));
            return mesh;
        }

        internal void Dispose()
        {
            mesh?.Dispose();
            mesh = null;
            removeIndicies.Clear();
            change = false;
            Reset();
            GiveBack(ref verticies);
            GiveBack(ref indicies);
            GiveBack(ref primitives_);
        }

        // Materials come and go with the people in view: what held the triangles of one serves the next.
        static void Grow<T>(ref T[] items, int count, int room)
        {
            var larger = ArrayPool<T>.Shared.Rent(room);
            // Copy first, then give back: once returned, the old array may be rented and
            // overwritten by others.
            items.AsSpan(0, count).CopyTo(larger);
            GiveBack(ref items);
            items = larger;
        }

        static void GiveBack<T>(ref T[] items)
        {
            // The empty array was never rented. Setting the field to empty afterwards keeps an
            // array from being returned twice.
            if (items.Length > 0)
                ArrayPool<T>.Shared.Return(items);
            items = [];
        }

        /// <summary>Marks a place among the indices for removal.</summary>
        public void RemoveIndex(int index)
        {
            // The index is a place in indicies, not a vertex number, and stays valid only until
            // the next UpdateRemoveMesh moves the places.
            removeIndicies.Add(index);
            change = true;
            builder.meshMan.AlterStaticMesh = true;
        }

        /// <summary>Takes the marked triangles out, and moves the ranges that the records hold along.</summary>
        public void UpdateRemoveMesh(List<MeshRecord> records)
        {
            if (removeIndicies.Count == 0)
                return;

            // moved[i]: how many of the places before i go away; the marked places themselves become -1.
            var moved = new int[indexCount + 1];
            // Marking a place twice does no harm, as it is only set to -1 again.
            foreach (int index in removeIndicies)
                moved[index] = -1;
            removeIndicies.Clear();

            // A vertex goes as soon as one marked place uses it, so all places that use it must be
            // marked; a kept one would end up as -1.
            var map = new int[vertexCount];
            for (int i = 0; i < indexCount; i++)
                if (moved[i] < 0)
                    map[indicies[i]] = -1;
            int vertices = 0;
            for (int i = 0; i < vertexCount; i++)
            {
                if (map[i] < 0)
                    continue;
                // From here on map gives the vertex its new number. Copying downwards in place
                // works because the new number is never above i.
                map[i] = vertices;
                verticies[vertices++] = verticies[i];
            }
            vertexCount = vertices;

            int kept = 0;
            for (int i = 0; i < indexCount; i++)
            {
                bool isRemoved = moved[i] < 0;
                // A kept place gets its new place, a removed one a negative number. With places 3
                // to 5 of 9 marked, moved becomes 0, 1, 2, -4, -4, -4, 3, 4, 5. The mark is read
                // before it is overwritten.
                moved[i] = isRemoved ? -1 - kept : kept;
                if (!isRemoved)
                    indicies[kept++] = map[indicies[i]];
            }
            // The extra slot at the end gives a new place to a range or primitive that starts
            // behind the last index; in the example it holds 6.
            moved[indexCount] = kept;
            MoveRecords(records, moved);
            MovePrimitives(moved, map);
            indexCount = kept;
        }

        void MoveRecords(List<MeshRecord> records, int[] moved)
        {
            foreach (var record in records)
            {
                if (record.Groups == null || record.Indicies == null)
                    continue;
                // Only the start of a range moves, from 6 to 3 in the example above. A range whose
                // first place was removed is left as it is.
                for (int i = 0; i < record.Groups.Count; i++)
                    if (record.Groups[i] == this && record.Indicies[i] is { } range && range[0] < moved.Length && moved[range[0]] >= 0)
                        range[0] = moved[range[0]];
            }
        }

        void MovePrimitives(int[] moved, int[] map)
        {
            int kept = 0;
            for (int i = 0; i < primitiveCount_; i++)
            {
                var primitive = primitives_[i];
                // The first index decides for the whole primitive, so its places must be marked
                // all together or not at all.
                if (moved[primitive.FirstIndex] < 0)
                    continue;
                primitive.FirstIndex = moved[primitive.FirstIndex];
                primitive.FirstVertex = map[primitive.FirstVertex];
                // Packs the survivors towards the front in their old order; kept never passes i,
                // so nothing unread is overwritten.
                primitives_[kept++] = primitive;
            }
            primitiveCount_ = kept;
        }
    }
}
