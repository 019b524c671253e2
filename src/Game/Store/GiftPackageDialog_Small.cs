namespace Shopvane;

/// <summary>The small gift package dialog. It is not open yet.</summary>
public class GiftPackageDialog_Small : Component
{
    public static GiftPackageDialog_Small? Instance => null;
}
