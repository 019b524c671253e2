namespace Shopvane;

/// <summary>Marketing popups, which are not open yet.</summary>
public class WQMarketingPopupManager : Component;
