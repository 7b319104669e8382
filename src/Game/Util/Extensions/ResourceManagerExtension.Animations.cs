using System.Globalization;

namespace Town;

public static partial class ResourceManagerExtension
{
    const int PopOutAnimation = 1;
    const int SwingAnimation = 2;

    /// <summary>How an image is drawn at the moment. There is one for all: use it before asking for the next.</summary>
    public sealed class AnimationTransform
    {
        public int x;
        public int y;
        public int scaleX; // in percent
        public int scaleY;
        public int angle;
    }

    static readonly AnimationTransform animationTrans_ = new();

    public static AnimationTransform? UpdateImageAnimation(this ResourceManager res, int imgId)
    {
        if (AppData.GetInstance().imageAnimationInfos_ is not { } all || !all.TryGetValue(res, out var images) || SpritePart.At(images, imgId) is not { } animation)
            return null;
        return animation[0] switch
        {
            PopOutAnimation => PopOut(animation[1]),
            SwingAnimation => SwingUpDown(animation[1]),
            _ => null,
        };
    }

    /// <summary>Jumps out, swings a little about its size and comes to rest.</summary>
    public static AnimationTransform PopOut(int frame) => Scale(frame switch
    {
        < 10 => Graph.Easing(60, 110, 5, frame - 5, 80),
        < 12 => Graph.Easing(110, 95, 2, frame - 10, 80),
        < 14 => Graph.Easing(95, 106, 2, frame - 12, 80),
        _ => Graph.Easing(106, 100, 7, frame - 14, 0),
    });

    /// <summary>Images marked so stand still, in their own size.</summary>
    public static AnimationTransform SwingUpDown(int frame) => Scale(100);

    static AnimationTransform Scale(int percent)
    {
        animationTrans_.x = animationTrans_.y = animationTrans_.angle = 0;
        animationTrans_.scaleX = animationTrans_.scaleY = percent;
        return animationTrans_;
    }

    /// <summary>Kind and frame for each image, by the options in the folder's image list.</summary>
    public static int[][] LoadImageAnimationInfos(this ResourceManager res)
    {
        string?[]? list = SpritePart.At(res.list_, 0);
        var infos = new int[res.img.Length][];
        for (int i = 0; i < infos.Length; i++)
            infos[i] = [ReadAnimation(SpritePart.At(list, i)), 0];
        return infos;
    }

    internal static int ReadAnimation(string? entry)
    {
        string? option = entry?.Split(',').Skip(1).Select(part => part.Trim()).FirstOrDefault(part => part.StartsWith('a') || part.StartsWith('A'));
        return int.TryParse(option.AsSpan(option == null ? 0 : 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int kind) ? kind : 0;
    }
}
