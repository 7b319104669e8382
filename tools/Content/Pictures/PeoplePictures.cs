using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Art.People;
using ContentBuilder.Tables;
using VeltaLibrary;

namespace ContentBuilder.Pictures;

/// <summary>
/// People. Every person's sheet has the same cells of 36 x 45: the first row from the front, the second from behind.
/// The animations name image 0; the game puts the person's own sheet in its place.
/// </summary>
public sealed class PeoplePictures(Studio studio, TableSource characters)
{
    const int Width = 36;
    const int Height = 45;
    const int Columns = 12;
    const int Left = -18;
    const int Top = -41;

    // Columns of the sheet. Faces and poses lie between the walk and the seat, where costumes have nothing.
    const int Stand = 0;
    const int StepLeft = 1;
    const int StepRight = 2;
    const int FaceHappy = 4;
    const int FaceSurprised = 5;
    const int FaceNormal = 6;
    const int Cheer = 7;
    const int WorkUp = 8;
    const int Sit = 9;
    const int WorkDown = 10;

    // Poses of the second row: it has the walk as seen from behind, and behind the walk is room.
    const int SecondRow = Columns;
    const int Talk = SecondRow + 4;
    const int Wave = SecondRow + 5;
    const int Sad = SecondRow + 6;
    const int Read = SecondRow + 7;
    const int Write = SecondRow + 8;
    const int Think = SecondRow + 9;
    const int CarryUp = SecondRow + 10;
    const int CarryDown = SecondRow + 11;
    const int Fallen = 11;

    static readonly string[] faces_ = ["happy", "surprised", "normal"];

    static readonly (Pose Pose, int Cell)[] poses_ =
    [
        (Pose.Cheer, Cheer), (Pose.WorkUp, WorkUp), (Pose.Sit, Sit), (Pose.WorkDown, WorkDown), (Pose.Fallen, Fallen), (Pose.Talk, Talk), (Pose.Wave, Wave), (Pose.Sad, Sad),
        (Pose.Read, Read), (Pose.Write, Write), (Pose.Think, Think), (Pose.CarryUp, CarryUp), (Pose.CarryDown, CarryDown),
    ];

    PixelImage Sheet(string name)
    {
        var people = studio.People;
        var sheet = new PixelImage(Columns * Width, 2 * Height);
        for (var step = 0; step < 3; step++)
        {
            // The walk shows its frames in the order 1, 0, 2, 0.
            var phase = step switch { Stand => -1, StepLeft => 0, _ => 2 };
            sheet.Draw(people.Walk(name, 2, phase), step * Width, 0);
            sheet.Draw(people.Walk(name, 3, phase), step * Width, Height);
        }
        for (var face = 0; face < faces_.Length; face++)
            sheet.DrawPart(people.Stand(name, faces_[face]), 8, 8, 20, 25, (FaceHappy + face) * Width + 8, 8);
        foreach (var (pose, cell) in poses_)
            sheet.Draw(people.Pose(name, pose), cell % Columns * Width, cell / Columns * Height);
        return sheet;
    }

    public PictureFolder Paint()
    {
        var folder = new PictureFolder();
        foreach (var (id, sheet) in characters.Rows.Where(row => row.Line > 0).AsParallel().AsOrdered().Select(row => (row.Id, Sheet(row.Id.ToString()))))
            folder.Image(id, sheet);
        folder.Image(150, studio.Hud.Icons.DrawPixels("gift", 16));
        var shadows = new PixelImage(40, 10);
        InkCanvas.DropShadow(shadows, 10, 5, 8, 3, studio.Palette["ink"][Tone.Line]);
        InkCanvas.DropShadow(shadows, 30, 5, 5, 2, studio.Palette["ink"][Tone.Line]);
        folder.Image(151, shadows);
        folder.Sprite(100, 2).Add(0, PictureFolder.Part(151, 0, 0, 20, 10, -10, -5)).Add(0, PictureFolder.Part(151, 20, 0, 20, 10, -10, -5, 1));

        int[] still = [Stand, Stand, Stand, Stand, Stand, Stand, Stand, Stand];
        int[] walk = [StepLeft, StepLeft, Stand, Stand, StepRight, StepRight, Stand, Stand];
        int[] cheer = [Cheer, Cheer, Cheer, Cheer, Stand, Stand, Cheer, Cheer, Cheer, Cheer, Stand, Stand];
        int[] work = [WorkUp, WorkUp, WorkUp, WorkDown, WorkDown, WorkDown, WorkUp, WorkUp, WorkUp, WorkDown, WorkDown, WorkDown];
        int[] swing = [Stand, Stand, WorkUp, WorkUp, WorkUp, WorkUp, WorkUp, WorkUp, WorkUp, WorkDown, WorkDown, WorkDown, Stand, Stand];
        int[] longSwing = [.. Enumerable.Range(0, 54).Select(frame => frame % 12 < 6 ? WorkUp : Stand), WorkDown, WorkDown, WorkDown, Stand];
        int[] slump = [Stand, Stand, Sit, Sit, Sad, Sad, Sad, Sad, Sad, Sad, Sad, Sad];
        int[] talk = [Talk, Talk, Talk, Stand, Talk, Talk, Stand, Stand, Talk, Talk, Talk, Stand];
        int[] wave = [Wave, Wave, Stand, Wave, Wave, Wave, Stand, Wave, Wave, Wave, Stand, Stand];
        int[] desk = [Write, Write, Write, Think, Write, Write, Write, Think, Think, Think, Think, Think];
        int[] read = [Read, Read, Read, Read, Read, Read, Read, Read, Read, Read, Stand, Read];
        int[] show = [Wave, Wave, Wave, Wave, Cheer, Cheer, Cheer, Cheer, Talk, Talk, Talk, Talk, Cheer, Cheer, Stand, Stand];
        int[] fall = [Cheer, Cheer, Fallen, Fallen, Fallen, Fallen, Fallen, Fallen];
        int[] carry = [CarryUp, CarryUp, CarryDown, CarryDown, CarryUp, CarryUp, CarryDown, CarryDown];
        int[] hold = [.. Enumerable.Repeat(CarryUp, 8)];
        int[] lift = [Stand, Stand, WorkDown, WorkDown, WorkDown, CarryDown, CarryDown, CarryUp, CarryUp, CarryUp, CarryUp, CarryUp];

        AllDirections(folder, 0, still);
        AllDirections(folder, 4, walk);
        AllDirections(folder, 8, carry, carries: true);
        AllDirections(folder, 12, hold, carries: true);
        AllDirections(folder, 16, cheer);
        AllDirections(folder, 20, lift);
        Single(folder, 24, slump, 2);
        Single(folder, 28, cheer, 1);
        Single(folder, 29, cheer, 2);
        AllDirections(folder, 32, cheer);
        Single(folder, 36, swing, 1);
        Single(folder, 40, swing, 1);
        Single(folder, 44, longSwing, 1);
        Single(folder, 48, longSwing, 1);
        Single(folder, 52, show, 2);
        AllDirections(folder, 56, talk);
        AllDirections(folder, 60, wave);
        Single(folder, 64, desk, 2);
        Single(folder, 68, fall, 2);
        Single(folder, 71, read, 2);
        Single(folder, 72, swing, 1);
        Single(folder, 77, slump, 1);
        Single(folder, 78, slump, 2);
        return folder;
    }

    static void AllDirections(PictureFolder folder, int number, int[] columns, bool carries = false)
    {
        for (var direction = 0; direction < 4; direction++)
            Single(folder, number + direction, columns, direction, carries);
    }

    /// <summary>
    /// Layer 0 is the body, 1 to 3 are the faces: joy, surprise, calm. Who carries something holds it over the head:
    /// behind the body when seen from behind, before it otherwise.
    /// </summary>
    static void Single(PictureFolder folder, int number, int[] columns, int direction, bool carries = false)
    {
        const int burden = -200;
        var front = direction is 1 or 2;
        var mirror = direction is 0 or 1;
        var body = carries && !front ? 1 : 0;
        var sprite = folder.Sprite(number, columns.Length);
        for (var frame = 0; frame < columns.Length; frame++)
        {
            var column = front || columns[frame] <= StepRight ? columns[frame] : carries && columns[frame] == CarryDown ? frame < 4 ? StepLeft : StepRight : Stand;
            if (frame == 0 || frame == columns.Length - 1 || columns[frame] != columns[frame - 1])
                sprite.Add(body, Cell(column, front, mirror, frame));
        }
        for (var face = 0; face < faces_.Length; face++)
        {
            var layer = body + 1 + face;
            foreach (var frame in new[] { 0, columns.Length - 1 })
                sprite.Add(layer, front ? Cell(FaceHappy + face, true, mirror, frame) : new SebCell { Frame = frame, TexId = Seb.TEXID_NONE });
        }
        if (!carries)
            return;
        foreach (var frame in new[] { 0, columns.Length - 1 })
            sprite.Add(front ? 4 : 0, PictureFolder.Part(burden, 0, 0, 14, 14, -7, Top - 8, frame));
    }

    static SebCell Cell(int column, bool front, bool mirror, int frame)
        => PictureFolder.Part(0, column % Columns * Width, front && column < SecondRow ? 0 : Height, Width, Height, Left, Top, frame, mirror);
}
