namespace Shopvane;

/// <summary>The board with the HUD's signs. It shows those that lead somewhere, and is as wide as they need.</summary>
public class HudDock : Component
{
    private const float Seconds = 0.5f;

    /// <summary>The distance between two signs, with room for their names.</summary>
    private const float SignSpacing = 74f;

    /// <summary>How far the board reaches to the right, below the large button, and how far beyond the leftmost sign.</summary>
    private const float Under = 56f, Border = 55f;

    private const float FirstSignDistance = 161f;

    public SceneObject board;

    /// <summary>The signs from left to right.</summary>
    public SceneObject[] signs = [];

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            Arrange();
            yield return Wait.RealSeconds(Seconds);
        }
    }

    private void Arrange()
    {
        foreach (var sign in signs)
            if (sign.Get<UnfoldsGroup>() is { } group)
                sign.Active = group.IsNeeded;
        var shown = signs.Where(static sign => sign.Active).Reverse().ToArray();
        board.Active = shown.Length > 0;
        if (shown.Length == 0)
            return;
        for (var i = 0; i < shown.Length; i++)
            shown[i].LocalPosition = shown[i].LocalPosition with { X = -(FirstSignDistance + SignSpacing * i) };
        var left = FirstSignDistance + SignSpacing * (shown.Length - 1) + Border;
        board.LocalScale = board.LocalScale with { X = left - Under };
        board.LocalPosition = board.LocalPosition with { X = -(left + Under) / 2f };
    }
}
