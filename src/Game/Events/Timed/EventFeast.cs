namespace Shopvane;

/// <summary>The feast on an event's island. It begins empty; the further the player has come, the more of this object's children are there.</summary>
public class EventFeast : Component
{
    private const float LookSeconds = 0.5f, ArriveSeconds = 0.4f;

    private float wait;
    private int here = -1;

    public override void Update()
    {
        if ((wait -= Clock.UnscaledDelta) > 0f)
            return;
        wait = LookSeconds;
        var all = Owner.Children;
        var count = CountAt(WQEventManager.Instance?.GetFirstEvent()?.Progress ?? 0f, all.Count);
        if (count == here)
            return;
        for (var i = 0; i < all.Count; i++)
        {
            if (here >= 0 && i >= here && i < count)
                Arrive(all[i]);
            all[i].Active = i < count;
        }
        here = count;
    }

    /// <summary>How many are there. The first deed already brings somebody, and the last one comes with the last deed.</summary>
    internal static int CountAt(float progress, int all) => progress <= 0f ? 0 : Math.Clamp(1 + (int)(progress * (all - 1)), 1, all);

    private static void Arrive(SceneObject guest)
    {
        var size = guest.LocalScale;
        guest.LocalScale = size * 0.1f;
        Tween.Scale(guest, size, ArriveSeconds).With(Ease.OutBack);
    }
}
