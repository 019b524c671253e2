namespace Shopvane;

/// <summary>Paints buttons whose colour depends on what they would do now.</summary>
public static class ButtonColor
{
    private static readonly Dictionary<string, Color> Rims = new()
    {
        ["green"] = Color.Parse("#2C6B20"),
        ["orange"] = Color.Parse("#8F4408"),
        ["blue"] = Color.Parse("#17507F"),
        ["grey"] = Color.Parse("#6B5F4E"),
    };

    /// <param name="button">A button made from ui/parts/button.</param>
    /// <param name="color">Green, orange, blue or grey.</param>
    public static void Paint(this SceneObject button, string color)
    {
        foreach (var part in button.Children)
            if (part.Name == "Picture")
                part.Get<Sprite>()!.SpriteName = "button-" + color;
            else if (part.Get<Label>() is { } words)
                words.outline = Rims[color];
    }
}
