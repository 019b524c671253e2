namespace Shopvane;

/// <summary>The build store will open at what has just been spoken of, unless the player has it.</summary>
public class SuggestPurchase(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (Data.param1 is { } id && WQEntitiesManager.GetWorldEntitiesByProtoId(id).Count == 0)
            Market.Suggested = id;
    }
}
