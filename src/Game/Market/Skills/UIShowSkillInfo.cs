namespace Shopvane;

/// <summary>A tip beside something that has just begun: how much a skill helps with it. It disappears by itself.</summary>
public class UIShowSkillInfo : Component
{
    private const float ShownSeconds = 2.2f;
    private const float Rise = 14f;

    public Sprite SkillIcon;

    /// <summary>What the skill brings.</summary>
    public Label SkillInfo;

    public Label skillname;

    public override void Start()
    {
        MarketTools.TweenIn(Owner, Vector3.One, 0.22f);
        Tween.Y(Owner, Owner.LocalPosition.Y + Rise, ShownSeconds);
        Destroy(Owner, ShownSeconds);
    }
}
