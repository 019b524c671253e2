namespace Shopvane;

/// <summary>The same in the market.</summary>
public class MarketWaitAction(WQProtoAction data) : WaitAction(data);
