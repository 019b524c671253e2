namespace Shopvane;

/// <summary>Methods for parts that a template may lack.</summary>
public static class OptionalParts
{
    public static void Show(this SceneObject? part, bool isShown)
    {
        if (part != null)
            part.Active = isShown;
    }

    /// <summary>Shows or hides a part of a grid. The other parts close up.</summary>
    public static void ShowInGrid(this SceneObject? part, bool isShown)
    {
        if (part == null || part.Active == isShown)
            return;
        part.Active = isShown;
        part.GetInParents<Grid>()?.Reposition();
    }

    public static void Write(this Label? label, string? text)
    {
        if (label != null)
            label.Text = text ?? "";
    }
}
