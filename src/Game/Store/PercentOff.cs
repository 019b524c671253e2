namespace Shopvane;

/// <summary>A tag that says what one saves.</summary>
public sealed class PercentOff : Component
{
    public Label label;

    public void Show(int percent)
    {
        Owner.Active = percent > 0;
        label.Text = $"−{percent}%";
    }
}
