namespace Shopvane;

/// <summary>How the energy counter shows its progress.</summary>
public enum ProgressTextType
{
    /// <summary>The amount, a slash and the cap.</summary>
    BILI = 0,

    /// <summary>A percentage.</summary>
    BAIFENBI = 1,
}
