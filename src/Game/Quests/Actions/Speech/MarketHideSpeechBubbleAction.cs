namespace Shopvane;

/// <summary>The same in the market.</summary>
public class MarketHideSpeechBubbleAction(WQProtoAction data) : HideSpeechBubbleAction(data);
