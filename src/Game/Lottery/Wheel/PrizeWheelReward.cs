namespace Shopvane;

/// <summary>A prize of the lucky wheel.</summary>
public class PrizeWheelReward
{
    private const int Thing = 1;

    public int id, type;

    /// <summary>The id of an item, or of a gift package that can be bought once more.</summary>
    public string itemId = "";

    public int amount;

    /// <summary>The chance in percent.</summary>
    public int rate;

    private int? firstAmount;

    public bool IsThing => type == Thing;

    public string Icon => IsThing ? Prize.PictureOf(itemId, amount) : Gift?.icon ?? "gift-pack-1";

    public string Name =>
        IsThing ? Prize.TextOf(itemId, amount) : VLoc.T2("Dialogs", "Wheel_OneMorePack", "name", GameText.Of(Gift?.name ?? "")) ?? "";

    private Currency? Gift => int.TryParse(itemId, out var gift) ? IAPManager_New.GetGift(gift) : null;

    /// <summary>Lets its coins keep up with the player.</summary>
    public void Grow() => amount = DailyCoins.RoundGrown(itemId, firstAmount ??= amount);
}
