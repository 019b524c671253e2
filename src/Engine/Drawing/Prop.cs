using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture that stands on its object's place, with the middle of its floor line there.</summary>
public class Prop : Renderer
{
    /// <summary>A picture's name with this ending is the name of its snow.</summary>
    public const string Snow = "-snow";

    private static readonly PerRun<bool> Winter = new(static () => false);

    /// <summary>The art kit and the picture in it.</summary>
    public string kit = "market";

    private string sprite = "";

    /// <summary>The width; 0 takes the picture's own.</summary>
    public float width;

    /// <summary>How far the floor line lies above the lower edge, where the soft shadow ends.</summary>
    public float foot = 10f;

    public bool mirrored;

    private AtlasSprite? picture, snow;
    private bool isSnowKnown;

    /// <summary>Whether pictures show their snow. Not every picture has some.</summary>
    public static bool IsSnowy
    {
        get => Winter.Value;
        set => Winter.Value = value;
    }

    [Authored]
    public string Sprite
    {
        get => sprite;
        set
        {
            sprite = value;
            picture = snow = null;
            isSnowKnown = false;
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
        var place = new Rect(-size.X / 2f, -foot, size.X, size.Y);
        Show(list, p, place);
        if (!IsSnowy)
            return;
        // Most pictures have no snow, and one look in the kit is enough to know.
        if (!isSnowKnown)
            (snow, isSnowKnown) = (Assets.Load<Atlas>(kit)?[sprite + Snow], true);
        if (snow is { } cover)
            Show(list, cover, place);
    }

    private void Show(DrawList list, AtlasSprite p, in Rect place) =>
        list.Quad(p.Texture, mirrored ? new Rect(1f, 0f, -1f, 1f) : Rect.Whole, place, color);

    private float Scale(AtlasSprite p) => width > 0f ? width / p.Size.X : 1f;
}
