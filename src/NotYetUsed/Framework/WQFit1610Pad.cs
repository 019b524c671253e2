namespace Shopvane;

/// <summary>Moves its object to another place on screens between 16:9 and 16:10.</summary>
public class WQFit1610Pad : Component
{
    public Vector3 vec;

    public override void Start()
    {
        if (Screen.Height / (float)Screen.Width is > 0.5625f and <= 0.625f)
            Owner.LocalPosition = vec;
    }
}
