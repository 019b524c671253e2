namespace Shopvane;

/// <summary>The gift box before a building that waits to be unwrapped. A tap does that, and the box springs away.</summary>
public class ConstructionGiftBox : WQTouchBehavior
{
    /// <summary>Plays when the box springs away.</summary>
    public Animation? anim;

    private bool isGoing;

    [Runtime] public Action? touchCallBack { get; set; }

    public override bool OnTap()
    {
        // The callback may have reasons to leave the box where it is.
        if (touchCallBack is { } heard)
            heard();
        else
            Dismiss();
        return true;
    }

    public void Dismiss()
    {
        if (isGoing)
            return;
        isGoing = true;
        if (anim.Alive()?.Play() != true)
            Destroy(Owner);
    }

    public override void Update()
    {
        if (isGoing && anim.Alive()?.IsPlaying() != true)
            Destroy(Owner);
    }
}
