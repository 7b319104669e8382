using System.Text;

namespace ContentBuilder.Maps;

/// <summary>
/// A map drawn by commands, later ones over earlier ones:
/// from PLAN (all of another plan first); size W H; ground CHIP X Y W H; area GROUP X Y W H; line CHIP X Y X2 Y2; build CHIP X Y W H [DIR]; row CHIP X Y W H (one on every cell); scatter CHIP PERCENT X Y W H; clear X Y W H.
/// A building covers W x H cells from X, Y on. "land CHIP" is the ground of the whole map. What stands between "pattern" and "end" is drawn
/// by each "repeat X Y", from there on.
/// </summary>
public sealed class MapPlan
{
    const int Down = 2;

    struct Cell
    {
        public int Chip;
        public int Group;
        public int Build;
        public int Direction;
        public bool Covered;
    }

    string file_ = "";
    readonly List<(string Command, int[] Numbers, int Line)> pattern_ = [];
    Cell[,] cells_ = new Cell[0, 0];
    int line_, land_, left_, top_;

    public MapPlan(string file) => Read(file);

    void Read(string file)
    {
        (file_, line_) = (file, 0);
        var isPattern = false;
        foreach (var text in File.ReadLines(file))
        {
            line_++;
            var words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words is ["from", var plan])
            {
                var line = line_;
                Read(Path.Combine(Path.GetDirectoryName(file)!, plan + ".txt"));
                (file_, line_) = (file, line);
                continue;
            }
            var numbers = Array.ConvertAll(words[1..], ReadNumber);
            if (words[0] is "pattern" or "end")
                isPattern = words[0] == "pattern";
            else if (isPattern)
                pattern_.Add((words[0], numbers, line_));
            else
                Run(words[0], numbers);
        }
    }

    void Repeat(int x, int y)
    {
        var line = line_;
        (left_, top_) = (x, y);
        foreach (var (command, numbers, number) in pattern_)
        {
            line_ = number;
            Run(command, numbers);
        }
        (left_, top_, line_) = (0, 0, line);
    }

    int ReadNumber(string word) => int.TryParse(word, out var number) ? number : throw new ContentException(file_, line_, $"\"{word}\" is no number");

    void Run(string command, int[] n)
    {
        switch (command, n.Length)
        {
            case ("size", 2):
                cells_ = new Cell[n[0], n[1]];
                Fill(0, 0, n[0], n[1], (ref Cell cell) => cell = new Cell { Group = -1, Build = -1, Direction = Down });
                break;
            case ("land", 1):
                land_ = n[0];
                Fill(0, 0, cells_.GetLength(0), cells_.GetLength(1), (ref Cell cell) => cell.Chip = land_);
                break;
            case ("repeat", 2):
                Repeat(n[0], n[1]);
                break;
            case ("ground", 5):
                Fill(n[1], n[2], n[3], n[4], (ref Cell cell) => cell.Chip = n[0]);
                break;
            case ("area", 5):
                Fill(n[1], n[2], n[3], n[4], (ref Cell cell) => cell.Group = n[0]);
                break;
            case ("line", 5):
                Fill(Math.Min(n[1], n[3]), Math.Min(n[2], n[4]), Math.Abs(n[3] - n[1]) + 1, Math.Abs(n[4] - n[2]) + 1, (ref Cell cell) => cell.Chip = n[0]);
                break;
            case ("build", 5 or 6):
                Build(n[0], n[1], n[2], n[3], n[4], n.Length > 5 ? n[5] : Down);
                break;
            case ("row", 5):
                for (var x = n[1]; x < n[1] + n[3]; x++)
                    for (var y = n[2]; y < n[2] + n[4]; y++)
                        Build(n[0], x, y, 1, 1, Down);
                break;
            case ("scatter", 6):
                Scatter(n[0], n[1], n[2], n[3], n[4], n[5]);
                break;
            case ("clear", 4):
                Fill(n[0], n[1], n[2], n[3], (ref Cell cell) => (cell.Build, cell.Covered) = (-1, false));
                break;
            default:
                throw new ContentException(file_, line_, $"there is no command \"{command}\" with {n.Length} numbers");
        }
    }

    delegate void Change(ref Cell cell);

    void Fill(int x, int y, int width, int height, Change change)
    {
        x += left_;
        y += top_;
        if (x < 0 || y < 0 || x + width > cells_.GetLength(0) || y + height > cells_.GetLength(1))
            throw new ContentException(file_, line_, "this reaches out of the map");
        for (var i = x; i < x + width; i++)
            for (var j = y; j < y + height; j++)
                change(ref cells_[i, j]);
    }

    void Build(int chip, int x, int y, int width, int height, int direction)
    {
        Fill(x, y, width, height, (ref Cell cell) =>
        {
            if (cell.Covered)
                throw new ContentException(file_, line_, "two buildings stand on one cell");
            cell.Covered = true;
        });
        // The game finds a building at its last cell.
        ref var last = ref cells_[left_ + x + width - 1, top_ + y + height - 1];
        last.Build = chip;
        last.Direction = direction;
    }

    /// <summary>Puts single cells of a kind where the ground is free; the same ones at every build.</summary>
    void Scatter(int chip, int percent, int x, int y, int width, int height)
    {
        for (var i = x; i < x + width; i++)
            for (var j = y; j < y + height; j++)
                if (cells_[left_ + i, top_ + j] is { Covered: false } cell && (cell.Chip < 5 || cell.Chip == land_) && Hash(left_ + i, top_ + j, chip) % 100 < percent)
                    Build(chip, i, j, 1, 1, Down);
    }

    static uint Hash(int x, int y, int seed)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        hash = (hash ^ hash >> 13) * 1274126177;
        return hash ^ hash >> 16;
    }

    /// <summary>The map as the game reads it: a line for each x, a field for each y, no line break at the end.</summary>
    public string Build()
    {
        var text = new StringBuilder();
        for (var x = 0; x < cells_.GetLength(0); x++)
        {
            if (x > 0)
                text.Append('\n');
            for (var y = 0; y < cells_.GetLength(1); y++)
            {
                var cell = cells_[x, y];
                text.Append(y > 0 ? "\t" : "").Append($"{cell.Chip},{cell.Group},{cell.Build},{x},{y},{cell.Direction}");
            }
        }
        return text.ToString();
    }
}
