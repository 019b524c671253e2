using System.Globalization;

namespace Shopvane;

/// <summary>Counts the number on a label up or down to another one.</summary>
public class TweenText : Component
{
    public int from = 100;
    public int to = 100;

    private Label? mWidget;
    private Tween? tween;

    public Label cachedWidget => mWidget ??= Get<Label>()!;

    public int value
    {
        // A label that shows no number yet counts as 0.
        get => int.TryParse(cachedWidget.Text, NumberStyles.Number, null, out var number) ? number : 0;
        set => cachedWidget.Text = $"{value:N0}";
    }

    public static TweenText Begin(Label label, float duration, int num)
    {
        var counting = label.Owner.GetOrAdd<TweenText>();
        counting.Count(duration, num);
        return counting;
    }

    private void Count(float duration, int num)
    {
        tween?.Kill();
        (from, to) = (value, num);
        Enabled = duration > 0f;
        if (!Enabled)
        {
            value = num;
            return;
        }
        var share = 0f;
        tween = Tween.Value(() => share, now =>
        {
            share = now;
            value = (int)MathF.Round((1f - share) * from + share * to);
        }, 1f, duration, this).With(Ease.Linear);
    }
}
