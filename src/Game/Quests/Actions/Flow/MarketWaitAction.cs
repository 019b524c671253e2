namespace Shopvane;

/// <summary><see cref="WaitAction"/> under the name that the market's lessons use.</summary>
public class MarketWaitAction(WQProtoAction data) : WaitAction(data);
