namespace Shopvane;

/// <summary>Gives a figure other clothes for each visit, and always what makes it the one it is.</summary>
public class RandomSuit : Component
{
    /// <summary>A word for each of these, as the figures' rig has them; empty leaves it to chance.</summary>
    public string body = "", hair = "", hat = "", glasses = "", beard = "", top = "", bottom = "";

    /// <summary>1 man, 2 woman, 0 as the visitor is.</summary>
    public int sex;

    public void Dress(bool woman)
    {
        if (Get<Figure>() is not { } figure)
            return;
        var look = FigureLook.Passerby(sex == 0 ? woman : sex == 2);
        foreach (var (field, word) in new[] { ("body", body), ("hair", hair), ("hat", hat), ("glasses", glasses), ("beard", beard), ("top", top), ("bottom", bottom) })
            if (word.Length > 0)
                look[field] = word;
        figure.Look = look;
    }
}
