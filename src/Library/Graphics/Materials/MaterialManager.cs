/*
 * Finds or makes the material for a draw and drops those that fall out of use. The usual path
 * turns the drawing state into option bits with one shared ShaderBuilder, searches the image's
 * list by bits, blend colour and queue, and only on a miss builds the key, fetches the shader and
 * adds a material. The overloads that take a material or a caller's shader search by key text
 * instead. Callers go through GetInstance, which empties the caches when the graphics device has
 * changed. RemoveInvalidMaterials ages the materials, and each hit sets the age back to zero.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>Keeps one material for each image and drawing state, so that equal draws end up in one mesh.</summary>
public class MaterialManager
{
    /// <summary>Sweeps that a material may go unused; plain ones are worth more.</summary>
    const int KeepSweeps = 50;
    const int KeepSweepsUntinted = 499;

    static readonly MaterialManager instance_ = new();
    /// <summary>
    /// Shared by the calls to GetMaterial: its fields describe a draw only until the next Init, so
    /// read all that is needed from it before then.
    /// </summary>
    static readonly ShaderBuilder GetMaterial_sb = new();

    // Few materials belong to one image, so a list is searched faster than a table of texts.
    readonly Dictionary<Image, List<Material>> materlas_ = [];
    /// <summary>
    /// Materials drawn without an image, which have no key in the table above.
    /// </summary>
    readonly List<Material> shapeMaterials_ = [];
    readonly List<Image> gone_ = [];
    IGraphicsDevice? device_;

    public static MaterialManager GetInstance()
    {
        instance_.CheckDevice();
        return instance_;
    }

    public Material GetMaterial(
        Graphics g, Image? image, float alpha, bool clipRegion, int opaTransOrder, bool clearDepth, bool clearColor, bool clearStencil) =>
        GetMaterial(g, image, default, alpha, clipRegion, opaTransOrder, clearDepth, clearColor, clearStencil);

    /// <summary>The material for clearing the named buffers.</summary>
    public Material GetMaterial(Graphics g, bool clearDepth, bool clearColor, bool clearStencil) =>
        GetMaterial(g, null, default, 1, false, -1, clearDepth, clearColor, clearStencil);

    /// <summary>Finds the alpha among the colours: the first partly clear one, else a clear one, else 1.</summary>
    public Material GetMaterial(Graphics g, Image? image, ReadOnlySpan<Vector4> colors, bool clipRegion)
    {
        float alpha = 1;
        foreach (var color in colors)
        {
            // A clear colour does not end the search, since a partly clear one may follow: alphas
            // 1, 0, 0.5 give 0.5, while 1, 0, 1 give 0.
            if (color.W is >= 0.01f and < 0.99f)
            {
                alpha = color.W;
                break;
            }
            if (color.W < 0.01f)
                alpha = color.W;
        }
        return GetMaterial(g, image, colors, alpha, clipRegion, -1, false, false, false);
    }

    // Runs for every pass of every draw: no allocation once the material is there.
    public Material GetMaterial(
        Graphics g, Image? image, ReadOnlySpan<Vector4> colors, float alpha, bool clipRegion, int opaTransOrder,
        bool clearDepth, bool clearColor, bool clearStencil)
    {
        bool clip = clipRegion || g.IsSettingFigureClip;
        var builder = GetMaterial_sb;
        builder.Init(g, image, colors, alpha, clip, opaTransOrder, clearDepth, clearColor, clearStencil);
        int bits = builder.GetNameId();
        // Drawing a clip figure ignores the blend colour, just as Init leaves the blend option off
        // for it.
        bool isTinted = !clip && g.GetBlendMode() == Graphics.BLEND_COLOR;
        // The blend colour counts as 0 when it is not in use, so that a colour merely set in g
        // does not split equal draws over two materials.
        int blend = isTinted ? g.GetBlendColor() : 0, queue = g.GetRenderQueue();

        var table = GetTable(image);
        for (int i = 0; i < table.Count; i++)
        {
            var known = table[i];
            // The values set below depend on the blend colour, and the drawing order on the queue,
            // so equal bits alone are not enough for a match.
            if (known.nameBits_ == bits && known.blendRgba_ == blend && known.RenderQueueOffset == queue)
            {
                known.NotAccessFrame = 0;
                return known;
            }
        }

        var material = new Material(GetShader(builder), image)
        {
            key_ = MakeKey(builder.GetName(), isTinted, blend, queue),
            UntiColor = builder.untiColor,
            RenderQueueOffset = queue,
            nameBits_ = bits,
            blendRgba_ = blend,
        };
        if (isTinted)
        {
            // The colour's alpha is the share that the shader mixes in, so it travels as a value
            // of its own; the shader reads only rgb from _BlendColor.
            var color = Graphics.ArgbToColor(blend);
            material.GetMaterial().Set("_BlendAlpha", color.W);
            material.GetMaterial().Set("_BlendColor", color with { W = 1 });
        }
        table.Add(material);
        return material;
    }

    /// <summary>The same material for another image.</summary>
    public Material GetMaterial(Material material, Image? image)
    {
        var table = GetTable(image);
        if (Find(table, material.key_) is { } known)
            return known;
        // The variant keeps nameBits_ at -1, which no option set equals, so the search by drawing
        // state passes it over and only the key finds it.
        var variant = new Material(material.GetMaterial(), image) { RenderQueueOffset = material.RenderQueueOffset };
        variant.key_ = material.key_;
        table.Add(variant);
        return variant;
    }

    /// <summary>A material of the caller's own shader; the arguments are names, each with its value behind it.</summary>
    public Material GetMaterial(IShader shader, Image? image, params object?[] args)
    {
        string key = shader.Name;
        // The values are part of the key, so a changed value leads to another material. Shader "A"
        // with "_X" and 0.5f gives "A:_X:0.5"; the invariant culture keeps that text the same on
        // each system.
        foreach (object? arg in args)
            key += ":" + Convert.ToString(arg, CultureInfo.InvariantCulture);
        var table = GetTable(image);
        if (Find(table, key) is { } known)
            return known;

        var shaders = ShaderManager.GetInstance();
        // A known name is left as it is, because Regist would overwrite the queue stored for it.
        if (shaders.Find(shader.Name) == null)
            shaders.Regist(shader);
        var material = new Material(shader, image) { key_ = key };
        // Steps over pairs; a last name without a value sets nothing, though it is part of the
        // key.
        for (int i = 0; i + 1 < args.Length; i += 2)
            SetValue(material.GetMaterial(), (string)args[i]!, args[i + 1]);
        table.Add(material);
        return material;
    }

    /// <summary>One sweep: drops the materials of disposed images, and at most one long unused material of each other image.</summary>
    public void RemoveInvalidMaterials()
    {
        // Disposed images are only gathered here and removed after the loop, so the table does not
        // change while it is walked.
        foreach (var (image, table) in materlas_)
        {
            if (image.IsDisposed)
                gone_.Add(image);
            else
                RemoveStale(table);
        }
        RemoveStale(shapeMaterials_);
        foreach (var image in gone_)
        {
            Dispose(materlas_[image]);
            materlas_.Remove(image);
        }
        gone_.Clear();
    }

    public void Clear()
    {
        foreach (var table in materlas_.Values)
            Dispose(table);
        materlas_.Clear();
        Dispose(shapeMaterials_);
    }

    static void RemoveStale(List<Material> table)
    {
        int stale = -1;
        // Ageing stops at the first stale material, so those behind it do not age in this sweep.
        // With a limit of 50, the 51st sweep in a row without use removes a material.
        for (int i = 0; i < table.Count && stale < 0; i++)
            if (++table[i].NotAccessFrame > (table[i].UntiColor ? KeepSweepsUntinted : KeepSweeps))
                stale = i;
        if (stale < 0)
            return;
        table[stale].Dispose();
        table.RemoveAt(stale);
    }

    static void Dispose(List<Material> table)
    {
        foreach (var material in table)
            material.Dispose();
        table.Clear();
    }

    static Material? Find(List<Material> table, string key)
    {
        for (int i = 0; i < table.Count; i++)
        {
            if (table[i].key_ != key)
                continue;
            // Being found counts as use and keeps the material from the next sweeps.
            table[i].NotAccessFrame = 0;
            return table[i];
        }
        return null;
    }

    static IShader GetShader(ShaderBuilder builder)
    {
        var shaders = ShaderManager.GetInstance();
        if (shaders.Find(builder.GetName()) is { } known)
            return known;
        var shader = builder.ToShader();
        // The queue must be given here: otherwise the Material constructor would have the shader
        // registered with a queue taken from its blending alone, which can only be 2000 or 3000
        // and never 2450 or 2999.
        shaders.Regist(shader, ShaderBuilder.GetRenderQueue(builder.GetNameId()));
        return shader;
    }

    static string MakeKey(string name, bool isTinted, int blend, int queue)
    {
        if (isTinted)
            name += ":" + blend.ToString("X8", CultureInfo.InvariantCulture);
        // Blend colour 80FF0000 and queue 3 turn "Velta/TextureBlend-Opaque" into
        // "Velta/TextureBlend-Opaque:80FF0000,q+3"; queue 0 adds nothing.
        return queue == 0 ? name : string.Create(CultureInfo.InvariantCulture, $"{name},q{queue:+0;-0}");
    }

    static void SetValue(HostMaterial material, string name, object? value)
    {
        switch (value)
        {
            // The int widens to the float overload, so the shader receives a float.
            case int number:
                material.Set(name, number);
                break;
            case float number:
                material.Set(name, number);
                break;
            case Color color:
                material.Set(name, color.GetColor());
                break;
            case Vector4 vector:
                material.Set(name, vector);
                break;
            case Matrix4x4 matrix:
                material.Set(name, matrix);
                break;
            case ITexture texture:
                material.Set(name, texture);
                break;
            case Image image:
                material.Set(name, image);
                break;
            // A null sets no value, so Apply does not send this name at all.
            case null:
                break;
            default:
                throw new ArgumentException($"A shader has no use for {name} = {value}.");
        }
    }

    List<Material> GetTable(Image? image)
    {
        if (image == null)
            return shapeMaterials_;
        if (!materlas_.TryGetValue(image, out var table))
            materlas_.Add(image, table = []);
        return table;
    }

    /// <summary>Shaders belong to the device that made them.</summary>
    void CheckDevice()
    {
        // While no host runs, the caches stay as they are. Otherwise a new graphics object empties
        // both materials and shaders, since a kept material would still hold a shader of the old
        // device.
        if (!GameHost.IsRunning || ReferenceEquals(device_, GameHost.Current.Graphics))
            return;
        device_ = GameHost.Current.Graphics;
        Clear();
        ShaderManager.GetInstance().Clear();
    }
}
