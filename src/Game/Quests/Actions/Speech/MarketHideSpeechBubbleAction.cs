namespace Shopvane;

/// <summary><see cref="HideSpeechBubbleAction"/> under the name that the market's lessons use.</summary>
public class MarketHideSpeechBubbleAction(WQProtoAction data) : HideSpeechBubbleAction(data);
