namespace Shopvane;

/// <summary>Turns its object in steps, like a ring of dots, even while the game's time stands still.</summary>
public class SpinnerRotate : Component
{
    private const float SecondsPerStep = 0.1f;

    public int Segments = 12;

    private int rotation;
    private double nextFrame;

    public override void Update()
    {
        if (Clock.RealTime < nextFrame)
            return;
        nextFrame = Clock.RealTime + SecondsPerStep;
        rotation = (rotation + 1) % Segments;
        Owner.LocalEuler = new Vector3(0f, 0f, -360 / Segments * rotation);
    }
}
