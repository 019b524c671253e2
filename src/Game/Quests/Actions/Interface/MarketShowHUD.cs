namespace Shopvane;

/// <summary><see cref="ShowHUD"/> under the name that the market's lessons use.</summary>
public class MarketShowHUD(WQProtoAction data) : ShowHUD(data);
