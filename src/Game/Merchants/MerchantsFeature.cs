/*
 * Lists the merchants' places for the farm's map and ties sounds to what happens in their dialogs.
 * The two overrides share no state: HudEntries only describes the places, while AddSounds
 * subscribes to static events of the dialog and cell classes.
 */
namespace Shopvane;

/// <summary>What merchants add to the farm's map, and their sounds.</summary>
public sealed class MerchantsFeature : Feature
{
    /// <summary>
    /// Builds new entries at each read. The levels are written out here, whereas the barge itself
    /// compares the player's level with levelUnlock from its merchant record, so a change to one
    /// has to be matched in the other.
    /// </summary>
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 1, "Orders", "order-board", "ui_Orders")
        {
            // The waiting number is counted from the same Deeds that the entry lists, so the two
            // agree.
            Place = HudPlace.Farm, Opens = static () => OnTheFarm.Go(static () => OpenOrderboard.OnOpen()), Row = "hud/rows/orders", Spot = new(-330f, -27f),
            Waiting = static () => OrderboardBonusManager.Deeds().Count(), Deeds = OrderboardBonusManager.Deeds,
        },
        new FarmPlace(14, "Glurb", "troll-bridge", "Dialogs:Traveling_Salesman_Title", "Bridge")
        {
            Place = HudPlace.Farm, Level = 7, AppearsAt = 16, Spot = new(-138f, -96f),
        },
        new FarmPlace(13, "Barge", "boat-medium", "Dialogs:PikesBarge_Title", "PikesBarge_01")
        {
            Place = HudPlace.Farm, Level = 16, Spot = new(330f, -130f),
        },
        new FarmPlace(8, "Wholesaler", "wholesaler-wagon", "Item:WholeSaler_01_name", "Wholesaler_01")
        {
            Place = HudPlace.Farm, Level = 12, Spot = new(-410f, -262f),
        },
        new FarmPlace(20, "Vintner", "vintner-stand", "Item:VintnerBoard_01_name", "VintnerBoard_01")
        {
            Place = HudPlace.Farm, Level = 20, Spot = new(478f, 176f),
        },
    ];

    /// <summary>
    /// Call it once only: each call adds further handlers, and after a second one every sale would
    /// play its sound twice.
    /// </summary>
    public override void AddSounds()
    {
        DragonMerchantDialog.OnDragonMerchantOrderComplete += static _ => GameSounds.Play("sndWitchSellItem");
        DragonMerchantDialog.OnDragonMerchantAllOrdersComplete += static _ => GameSounds.Play("sndWitchOrdersComplete");
        MerchantOfferCell.OnMerchantItemSold += static (_, _, _, _) => GameSounds.Play("sndStamp");
        MerchantOfferCell.OnMerchantItemDismiss += static _ => GameSounds.Play("sndSelectInvalid");
    }
}
