namespace Shopvane;

/// <summary>Celebrates a new praise level.</summary>
public class MarketLevelUpShow : Component
{
    private const float ShownSeconds = 3f;

    private float left;

    public Label levelLabel;

    public void SetUp(int level)
    {
        levelLabel.Text = level.ToString();
        left = ShownSeconds;
        Owner.Active = true;
        MarketTools.TweenIn(Owner, Vector3.One, 0.3f).InRealTime();
    }

    public override void Update()
    {
        left -= Clock.UnscaledDelta;
        if (left <= 0f)
            Owner.Active = false;
    }
}
