namespace Shopvane;

/// <summary>Makes the text of the label beside it smaller, step by step, until its lines fit into the height.</summary>
public abstract class LabelFitting : Component
{
    public float MaxWidth = 200f;
    public float MaxHeight = 100f;

    /// <summary>The text size that is tried first.</summary>
    public float DesiredFontSize = 60f;

    /// <summary>Whether to fit the text again whenever it has changed.</summary>
    public bool ContinuousUpdate;

    private string? lastProcessedText;

    public Label? label => Get<Label>();

    protected abstract float Smallest { get; }

    public override void Start()
    {
        PrepareText();
        Fit(label, MaxWidth, MaxHeight, DesiredFontSize, Smallest, Smaller);
    }

    public override void LateUpdate()
    {
        if (!ContinuousUpdate || label is not { } shown || shown.Text == lastProcessedText)
            return;
        refresh();
    }

    public void refresh()
    {
        PrepareText();
        DesiredFontSize = Maths.Clamp(DesiredFontSize, Smallest, MaxHeight);
        (MaxWidth, MaxHeight) = (MathF.Max(0f, MaxWidth), MathF.Max(0f, MaxHeight));
        Fit(label, MaxWidth, MaxHeight, DesiredFontSize, Smallest, Smaller);
        lastProcessedText = label?.Text;
    }

    protected abstract float Smaller(float size);

    protected virtual void PrepareText() { }

    protected static void Fit(Label? label, float maxWidth, float maxHeight, float desired, float smallest, Func<float, float> smaller)
    {
        if (label == null)
            return;
        (label.width, label.maxLines, label.shrink) = (MathF.Truncate(maxWidth), 0, false);
        var size = desired;
        SetSize();
        // The width stays the same, so smaller letters can also save lines.
        while (label.LineCount * size > maxHeight && size > smallest)
        {
            size = Maths.Clamp(smaller(size), smallest, desired);
            SetSize();
        }

        void SetSize() => label.Owner.LocalScale = new Vector3(size, size, 1f);
    }
}
