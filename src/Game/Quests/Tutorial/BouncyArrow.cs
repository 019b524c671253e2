namespace Shopvane;

/// <summary>The one guide arrow.</summary>
public class BouncyArrow : Component
{
    public static BouncyArrow? Instance { get; private set; }

    public static void RemoveArrow()
    {
        if (Instance != null)
            Instance.Owner.Active = false;
    }

    public override void Attached() => Instance = this;
}
