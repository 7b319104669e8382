namespace VeltaLibrary;

public sealed partial class MeshBuilder
{
    /// <summary>The triangles of one depth layer, in groups small enough for one mesh each.</summary>
    public sealed class Layer
    {
        /// <summary>The depth from which every frame starts.</summary>
        public const int DEPTH_MAX = 1_498_976;

        public readonly int layer;
        public readonly List<Group> groups = [];

        /// <summary>The group that takes new triangles.</summary>
        public int currentGroup;

        readonly MeshBuilder builder_;

        public Layer(MeshBuilder builder, int layer)
        {
            builder_ = builder;
            this.layer = layer;
            groups.Add(new(builder));
        }

        public Group Current => groups[currentGroup];

        public int GetIndexCount()
        {
            int count = 0;
            for (int i = 0; i < groups.Count; i++)
                count += groups[i].indexCount;
            return count;
        }

        /// <summary>Goes on to the next group; groups of earlier frames are used again.</summary>
        internal void Advance()
        {
            if (++currentGroup == groups.Count)
                groups.Add(new(builder_));
        }

        internal void Reset()
        {
            currentGroup = 0;
            for (int i = 0; i < groups.Count; i++)
                groups[i].Reset();
        }
    }
}
