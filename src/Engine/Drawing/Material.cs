using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// How a renderer's pictures are coloured, as named values. Many renderers can share a material; to change a single one, give it a copy. The
/// drawing knows "_Color" and "_Tint" (multiplied), "_Fade" (0 to 1), "_HighlightColor" (added), "_Gray" and "_Sepia" (0 to 1).
/// </summary>
public sealed class Material : Asset
{
    private readonly Dictionary<string, Vector4> values = [];

    public Material()
    {
    }

    public Material(Material source)
    {
        Shader = source.Shader;
        Texture = source.Texture;
        Offset = source.Offset;
        Tiling = source.Tiling;
        Order = source.Order;
        Shines = source.Shines;
        foreach (var (name, value) in source.values)
            SetVector(name, value);
    }

    /// <summary>The name of its kind; the values alone decide how it looks.</summary>
    public string Shader { get; set; } = "";

    /// <summary>The texture that meshes show.</summary>
    public Texture? Texture { get; set; }

    /// <summary>Added to a mesh's texture coordinates, after <see cref="Tiling"/>.</summary>
    public Vector2 Offset { get; set; }

    public Vector2 Tiling { get; set; } = Vector2.One;

    /// <summary>Added to the depth of what is drawn with it.</summary>
    public int Order { get; set; }

    /// <summary>Glows by itself: the light of the day doesn't change it.</summary>
    public bool Shines { get; set; }

    internal Color Tint { get; private set; } = Color.White;

    internal ColorEffect Effect { get; private set; } = ColorEffect.None;

    public bool Has(string name) => values.ContainsKey(name);

    public float GetFloat(string name) => GetVector(name).X;

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value, 0f, 0f, 0f));

    public Color GetColor(string name)
    {
        var v = GetVector(name);
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    public void SetColor(string name, Color value) => SetVector(name, new Vector4(value.R, value.G, value.B, value.A));

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    public void SetVector(string name, Vector4 value)
    {
        values[name] = value;
        var tint = (Has("_Color") ? GetColor("_Color") : Color.White) * (Has("_Tint") ? GetColor("_Tint") : Color.White);
        Tint = Has("_Fade") ? tint.WithAlpha(tint.A * Maths.Clamp01(GetFloat("_Fade"))) : tint;
        Effect = new ColorEffect(Maths.Clamp01(GetFloat("_Gray")), Maths.Clamp01(GetFloat("_Sepia")), GetColor("_HighlightColor").WithAlpha(0f));
    }
}
