namespace Shopvane;

/// <summary>A box with numbers that is drawn over the game. It is in the upper right corner unless it is moved.</summary>
public abstract class DeveloperLabel : Component
{
    protected const float Width = 100f;

    private Vector2? position;

    /// <summary>The box's upper left corner, in UI units from the upper left corner of the screen.</summary>
    public Vector2 Position
    {
        get => position ?? GetDefaultPosition();
        set => position = value;
    }

    public static float ScreenLeft => 0f;

    public static float ScreenTop => 0f;

    public static float ScreenRight => Screen.UnitWidth - Width;

    public static float ScreenCenter => ScreenRight / 2f;

    public float ScreenBottom => Screen.UnitHeight - Height;

    public float ScreenMiddle => ScreenBottom / 2f;

    protected abstract float Height { get; }

    protected Rect Place => new(Position.X, Position.Y, Width, Height);

    public static Vector2 GetDefaultPosition() => new(ScreenRight, ScreenTop);
}
