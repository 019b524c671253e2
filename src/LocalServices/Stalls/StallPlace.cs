namespace Shopvane.LocalServices;

/// <summary>A place at the player's stall. When and to whom its goods will be sold is decided as soon as they are put up.</summary>
public sealed class StallPlace : SeafarerOffer
{
    public long sellsAt;
    public string sellsTo = "";

    protected override void Exchange(SavedFields fields)
    {
        base.Exchange(fields);
        if (fields.IsReading)
            autobuyTime = WQTime.EndOfWait(autobuyTime, TradePlaces.LongestRent);
        sellsAt = fields.WaitEnd("sellsAt", sellsAt, NeighbourStall.Rules.Buying.HarbourBuysAfterHours * WQTime.HOUR + WQTime.DAY);
        sellsTo = fields.Value("sellsTo", sellsTo);
    }
}
