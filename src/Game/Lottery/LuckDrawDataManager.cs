namespace Shopvane;

/// <summary>What the game remembers of the lucky draws. They are not open yet.</summary>
public class LuckDrawDataManager : Component
{
    public static LuckDrawDataManager? instance { get; private set; }

    /// <summary>Unix seconds; 0 when the free draw was never taken.</summary>
    public long nextFreeSingleLuckDrawTime { get; set; }

    public override void Attached() => instance = this;
}
