namespace Shopvane;

/// <summary>The build store will open at the thing that was just spoken of.</summary>
public class SuggestPurchase(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (Data.param1 is { } id)
            Market.Suggest(id);
    }
}
