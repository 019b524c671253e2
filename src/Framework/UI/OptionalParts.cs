namespace Shopvane;

/// <summary>For parts that a template may lack.</summary>
public static class OptionalParts
{
    public static void Show(this SceneObject? part, bool isShown)
    {
        if (part != null)
            part.Active = isShown;
    }

    /// <summary>For a part among others of a grid: they close up around it.</summary>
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
