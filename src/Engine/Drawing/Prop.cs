using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture that stands on its object's place: bottom centre, with its floor line there.</summary>
public class Prop : Renderer
{
    /// <summary>The art kit and the picture in it.</summary>
    public string kit = "market";

    private string sprite = "";

    /// <summary>The width; 0 takes the picture's own.</summary>
    public float width;

    /// <summary>How far the floor line lies above the lower edge, where the soft shadow ends.</summary>
    public float foot = 10f;

    public bool mirrored;

    private AtlasSprite? picture;

    [Authored]
    public string Sprite
    {
        get => sprite;
        set
        {
            sprite = value;
            picture = null;
        }
    }

    /// <summary>The drawn size.</summary>
    public Vector2 Size => Picture is { } p ? p.Size * Scale(p) : Vector2.Zero;

    private AtlasSprite? Picture => picture ??= Assets.Load<Atlas>(kit)?[sprite];

    protected internal override void Draw(DrawList list)
    {
        if (Picture is not { } p)
            return;
        if (list.HasDepth)
            list.FaceCamera();
        var size = p.Size * Scale(p);
        var uv = mirrored ? new Rect(p.Uv.MaxX, p.Uv.Y, -p.Uv.Width, p.Uv.Height) : p.Uv;
        list.Quad(p.Texture, uv, new Rect(-size.X / 2f, -foot, size.X, size.Y), color);
    }

    private float Scale(AtlasSprite p) => width > 0f ? width / p.Size.X : 1f;
}
