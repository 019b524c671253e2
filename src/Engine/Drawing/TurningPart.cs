using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A part of a standing picture that turns, such as the sails of a mill.</summary>
public class TurningPart : Renderer
{
    public string kit = "farm";
    public string sprite = "";

    /// <summary>Its middle, from the foot of the picture.</summary>
    public Vector2 middle;

    /// <summary>Degrees a second, clockwise.</summary>
    public float speed = 20f;

    private AtlasSprite? picture;

    protected internal override void Draw(DrawList list)
    {
        picture ??= Assets.Load<Atlas>(kit)?[sprite];
        if (picture is not { } p)
            return;
        list.FaceCamera();
        var (sin, cos) = MathF.SinCos((float)(Clock.Time * speed % 360.0) * -Maths.DegreesToRadians);
        var right = new Vector2(cos, sin) * (p.Size.X / 2f);
        var up = new Vector2(-sin, cos) * (p.Size.Y / 2f);
        list.Quad(p.Texture, middle - right + up, middle + right + up, middle + right - up, middle - right - up, p.Uv, color);
    }
}
