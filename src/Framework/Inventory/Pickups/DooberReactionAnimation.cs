namespace Shopvane;

/// <summary>Animates a building when something is brought to it.</summary>
public sealed class DooberReactionAnimation : Component
{
    /// <summary>The clip to play. The first animated object of the building has it.</summary>
    public string dooberAnimation = "";

    private Animation? anim;

    public override void Awake() => anim = GetInChildren<Animation>();

    /// <summary>False when the building doesn't have the clip.</summary>
    public bool PlayEffect()
    {
        if (anim == null || anim[dooberAnimation] is null)
            return false;
        anim.CrossFade(dooberAnimation);
        return true;
    }
}
