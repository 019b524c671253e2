namespace Shopvane;

/// <summary>Figures' clips are short. An act repeats one of them for about as long as people like to look at it.</summary>
public sealed class FigureAct
{
    private const float Seconds = 1.8f;

    private double end;

    public bool IsOver => Clock.Time >= end;

    /// <summary>Returns false when the figure doesn't know the clip.</summary>
    public bool Play(SceneObject? figure, string clip, float seconds = Seconds)
    {
        if (figure.Alive()?.Get<Figure>()?.Animation is not { } player || !player.CrossFade(clip))
            return false;
        var length = MathF.Max(0.1f, player[clip]!.Length);
        end = Clock.Time + MathF.Ceiling(seconds / length) * length;
        return true;
    }
}
