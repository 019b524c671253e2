namespace Shopvane;

/// <summary>The same in the market.</summary>
public class MarketShowHUD(WQProtoAction data) : ShowHUD(data);
