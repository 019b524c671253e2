namespace Shopvane;

/// <summary>Fits its label by whole text sizes, down to 10.</summary>
public class WQLabelFit : LabelFitting
{
    private const float SmallestSize = 10f;

    /// <summary>Whether each backslash followed by the letter n becomes a line break.</summary>
    public bool autoChangLineByN;

    protected override float Smallest => SmallestSize;

    public static void fitLabelToArea(Label? label, float maxWidth, float maxHeight, float desiredFontSize) =>
        Fit(label, maxWidth, maxHeight, desiredFontSize, SmallestSize, static size => size - 1f);

    public void ChangLineN()
    {
        if (autoChangLineByN && label is { } shown && shown.Text.Contains(@"\n"))
            shown.Text = shown.Text.Replace(@"\n", "\n");
    }

    protected override float Smaller(float size) => size - 1f;

    protected override void PrepareText() => ChangLineN();
}
