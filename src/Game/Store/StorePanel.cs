namespace Shopvane;

/// <summary>The cash shop. It is not open yet.</summary>
public class StorePanel : Component
{
    public static StorePanel? Instance => null;
}
