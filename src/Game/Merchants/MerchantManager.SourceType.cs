namespace Shopvane;

public partial class MerchantManager
{
    /// <summary>Where an offered item comes from.</summary>
    public enum SourceType
    {
        craft,
        poi,
        mill,
        bundle,
    }
}
