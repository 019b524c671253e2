using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A part of a standing picture that moves, such as the sails of a mill.</summary>
public class TurningPart : Renderer
{
    public string kit = "farm";
    public string sprite = "";

    /// <summary>The middle of the part, from the foot of the picture.</summary>
    public Vector2 middle;

    /// <summary>Degrees a second, clockwise.</summary>
    public float speed = 20f;

    /// <summary>Degrees that it leans to both sides, once in <see cref="time"/> seconds.</summary>
    public float swing;

    /// <summary>How far the part slides to both sides and how high it hops, in the same time as <see cref="swing"/>.</summary>
    public float slide, bob;

    public float time = 1f;

    private AtlasSprite? picture;

    protected internal override void Draw(DrawList list)
    {
        picture ??= Assets.Load<Atlas>(kit)?[sprite];
        if (picture is not { } p)
            return;
        list.FaceCamera();
        var wave = (float)Math.Sin(Clock.Time / time * Math.Tau);
        var (sin, cos) = MathF.SinCos((float)((Clock.Time * speed + wave * swing) % 360.0) * -Maths.DegreesToRadians);
        var right = new Vector2(cos, sin) * (p.Size.X / 2f);
        var up = new Vector2(-sin, cos) * (p.Size.Y / 2f);
        var at = middle + new Vector2(wave * slide, MathF.Abs(wave) * bob);
        list.Quad(p.Texture, at - right + up, at + right + up, at + right - up, at - right - up, Rect.Whole, color);
    }
}
