namespace Shopvane;

/// <summary>The room for a text in one language, and the size of its letters.</summary>
[Authored]
public class LabelFitParam
{
    public float Width, Heigth, FontSize;
}
