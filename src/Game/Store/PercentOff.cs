namespace Shopvane;

/// <summary>A tag that shows a discount.</summary>
public sealed class PercentOff : Component
{
    public Label label;

    public void Show(int percent)
    {
        Owner.Active = percent > 0;
        label.Text = $"−{percent}%";
    }
}
