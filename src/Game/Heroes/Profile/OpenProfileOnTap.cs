namespace Shopvane;

/// <summary>On the player's house: a tap opens the profile, where name and face can be changed.</summary>
public class OpenProfileOnTap : WQTouchBehavior
{
    public override bool OnTap()
    {
        WQUIManager.Instance?.OpenCustomDialog<RoleInfoEditor>();
        return true;
    }
}
