namespace Shopvane;

/// <summary>How the player of this computer likes the signs on the screen.</summary>
public static class HudLook
{
    private const string SizeKey = "hud-size", FadesKey = "hud-fades";

    /// <summary>The limits of their size; 1 is as drawn.</summary>
    public const float Smallest = 0.85f, Largest = 1.3f;

    public static float Size
    {
        get => Math.Clamp((float)Prefs.GetFloat(SizeKey, 1.0), Smallest, Largest);
        set => Prefs.SetFloat(SizeKey, value);
    }

    /// <summary>Whether they fade while nobody needs them.</summary>
    public static bool Fades
    {
        get => Prefs.GetInt(FadesKey, 1) != 0;
        set => Prefs.SetInt(FadesKey, value ? 1 : 0);
    }
}
