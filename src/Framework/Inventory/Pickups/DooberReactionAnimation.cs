namespace Shopvane;

/// <summary>How a building takes in what was brought to it.</summary>
public sealed class DooberReactionAnimation : Component
{
    /// <summary>A clip of the first player on the building.</summary>
    public string dooberAnimation = "";

    private Animation? anim;

    public override void Awake() => anim = GetInChildren<Animation>();

    /// <summary>False without the clip.</summary>
    public bool PlayEffect()
    {
        if (anim == null || anim[dooberAnimation] is null)
            return false;
        anim.CrossFade(dooberAnimation);
        return true;
    }
}
