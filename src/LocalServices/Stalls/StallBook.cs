namespace Shopvane.LocalServices;

/// <summary>The player's stall, and what the player has bought from others.</summary>
public sealed class StallBook : TradePlaces
{
    private const int MostBought = 200;

    private List<string> bought = [];

    public static StallBook? Instance { get; private set; }

    protected override StallRules.PlacesRule Rule => Rules.Places;

    public override void Attached() => Instance = this;

    public bool HasBought(string offer) => bought.Contains(offer);

    public void NoteBought(string offer)
    {
        bought = [.. bought.Append(offer).TakeLast(MostBought)];
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        base.Exchange(fields);
        bought = fields.Texts("bought", bought);
    }
}
