namespace Shopvane;

/// <summary>Makes its label's letters smaller by tenths until the text fits, down to a smallest size of its own.</summary>
public class WQLabelFloatFit : LabelFitting
{
    public float MinFontSize = 10f;

    protected override float Smallest => MinFontSize;

    public static void fitLabelToArea(Label? label, float maxWidth, float maxHeight, float minFontSize, float desiredFontSize) =>
        Fit(label, maxWidth, maxHeight, desiredFontSize, minFontSize, static size => size * 0.9f);

    protected override float Smaller(float size) => size * 0.9f;
}
