namespace Shopvane;

/// <summary>The build store will open at what has just been spoken of.</summary>
public class SuggestPurchase(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (Data.param1 is { } id)
            Market.Suggest(id);
    }
}
