/*
 * Parses a town's map file into the dictionary that the generator hands in. Read fetches the text,
 * takes the width and height from it, then passes lines, cells and numbers down to Add, which
 * checks a cell before storing it. The size has to be known first, since lines are counted against
 * Height and coordinates checked against both. The line number runs on for the messages and is not
 * reset, so an instance serves for one Read.
 */
using System.Globalization;
using System.Text;

namespace Town;

public sealed partial class CellularAutomatonMapGenerator
{
    /// <summary>
    /// The map file: a line for each column of the map, its cells parted by tabs, their six numbers by commas. What is wrong with it is told by
    /// file and line.
    /// </summary>
    sealed class MapFile(string name, OrderedDictionary<(int x, int y), chipSet> cells)
    {
        const string Folder = "map";
        const int Parts = 6;

        /// <summary>
        /// Areas already reported, so that an unknown one spread over many cells is logged once.
        /// </summary>
        readonly HashSet<int> unknownGroups_ = [];
        int line_;

        public int Width { get; private set; }
        public int Height { get; private set; }

        public void Read()
        {
            ReadOnlySpan<char> text = ReadText();
            Width = text.Count('\n') + 1;
            var last = text[(text.LastIndexOf('\n') + 1)..].Trim();
            Height = last.Count('\t') + 1;
            // A closing line break would count as one more column: two lines and a final break
            // would give width 3 and height 1.
            if (Width > 1 && last.IsEmpty)
                throw Fault(Width, "the map ends with a line break");

            foreach (var range in text.Split('\n'))
            {
                line_++;
                ReadLine(text[range].Trim());
            }
        }

        string ReadText()
        {
            using var archive = new JarInflater(Folder);
            byte[] data = archive.GetData(name) ?? throw new FileNotFoundException($"There is no map {name}.", name);
            return Encoding.UTF8.GetString(data).TrimStart('\uFEFF');
        }

        void ReadLine(ReadOnlySpan<char> line)
        {
            int count = line.Count('\t') + 1;
            if (count != Height)
                throw Fault(line_, $"{count} cells instead of {Height}");
            foreach (var range in line.Split('\t'))
                ReadCell(line[range].Trim());
        }

        void ReadCell(ReadOnlySpan<char> field)
        {
            Span<int> numbers = stackalloc int[Parts];
            int count = 0;
            // A field with fewer than five commas, even an empty one, is logged and left out, and
            // GetChipSetData then answers zeros for that cell. A bad number further down ends the
            // reading instead.
            if (field.Count(',') < Parts - 1)
            {
                Log.Println($"{name}, line {line_}: \"{field}\" is no cell");
                return;
            }
            foreach (var range in field.Split(','))
            {
                // Numbers after the sixth are ignored; the buffer has no room for them.
                if (count == Parts)
                    break;
                if (!int.TryParse(field[range].Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out numbers[count++]))
                    throw Fault(line_, $"\"{field[range]}\" is no number");
            }
            Add(new(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]));
        }

        void Add(chipSet cell)
        {
            // The casts turn negative numbers into huge ones, so one comparison checks both ends.
            if ((uint)cell.x >= (uint)Width || (uint)cell.y >= (uint)Height)
                throw Fault(line_, $"the cell ({cell.x}, {cell.y}) lies outside the map");
            if (cell.chip != -1 && ((uint)cell.chip >= (uint)Data.mapChipData.Length || Data.mapChipData[cell.chip] == null))
                throw Fault(line_, $"there is no chip {cell.chip}");
            if (cell.group != -1 && GroupAreaData.GetDataForGroupId(cell.group) == null && unknownGroups_.Add(cell.group))
                Log.Println($"{name}, line {line_}: there is no area {cell.group}");
            // −1 passed the check above but is no index, so it must be sorted out before the
            // lookup. A road's build is overwritten: chip 12 with build −1 is stored with build
            // 12.
            if (cell.chip == -1)
                Log.Println($"[CellularAutomationMapGenerator.SetChipSetData] cdata.chip = -1, ({cell.x}, {cell.y})");
            else if (Data.mapChipData[cell.chip].IsRoadWay)
                cell = cell with { build = cell.chip };
            if (!cells.TryAdd((cell.x, cell.y), cell))
                throw Fault(line_, $"the cell ({cell.x}, {cell.y}) stands twice");
        }

        InvalidDataException Fault(int line, string what) => new($"{name}, line {line}: {what}");
    }
}
