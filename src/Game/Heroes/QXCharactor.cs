namespace Shopvane;

/// <summary>The dressing room. It is not open yet.</summary>
public static class QXCharactor
{
    /// <summary>The player confirmed an outfit.</summary>
    public static Action? OnChangeSuitEvt;
}
