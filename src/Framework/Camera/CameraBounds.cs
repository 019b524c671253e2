namespace Shopvane;

/// <summary>How far the camera may move on the ground, along its own right and forward directions.</summary>
[Authored]
public struct CameraBounds(float right, float left, float up, float down)
{
    public float right = right, left = left, up = up, down = down;

    public static CameraBounds Lerp(CameraBounds a, CameraBounds b, float t) => new(
        Maths.Lerp(a.right, b.right, t), Maths.Lerp(a.left, b.left, t), Maths.Lerp(a.up, b.up, t), Maths.Lerp(a.down, b.down, t));
}
