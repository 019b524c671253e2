using QX.Vdk.VLocalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Every kind of short notice, as a player might meet it.</summary>
public static class JourneyNotices
{
    private static readonly Dictionary<string, Func<EngineObject?>> Kinds = new()
    {
        ["info"] = static () => ToasterHelper.ShowInfoToaster("Fresh goods have arrived!", 3f, customIcon: "storehouse"),
        ["news"] = static () =>
        {
            ToasterHelper.ShowNews("Friends were here", static () => { });
            return WQToaster.ActiveToaster;
        },
        ["unlock"] = static () => ToasterHelper.ShowUnockInfoToaster("Robot", 7, 3f),
        ["connection"] = static () => ToasterHelper.ShowMDSToaster(3f),
        ["experience"] = static () => ToasterHelper.ShowXpToaster(
            new OrderedMap { ["level"] = 5, ["xp"] = 120, ["midlevelxp"] = 40 }, 3f, [new("coin", 500), new("gem", 3)], []),
        ["action"] = static () => ToasterHelper.ShowGenericActionToaster("The storehouse is full.", "Make room", null, 3f),
        ["info-buyout"] = static () => ToasterHelper.ShowInfoToasterWithBuyout("Finish it now?", 3f, "speed-seed", "12", null),
        ["missing"] = static () => ToasterHelper.ShowRequirementsToaster("Planks_01", 4, "A few planks are missing.", "", null),
        ["buyout"] = static () => ToasterHelper.ShowBuyoutToaster(
            "The board is not filled yet.", "Gems fill it at once.", static () => 1250, null, extraLowVersion: true),
        ["buyout-top"] = static () => ToasterHelper.ShowBuyoutToaster("Gems fill the board at once.", "", static () => 12, null, extraLowVersion: false),
        ["buyout-small"] = static () => ToasterHelper.ShowBuyoutToasterSmall("A few gems are missing.", "", "", 5, null),
        ["buyout-recipe"] = static () => ToasterHelper.ShowCraftingBuyoutToaster(
            Item("Cookie_01"), "Not everything is there yet.", "Gems get the rest.", static () => 7, null),
        ["barn"] = static () => ToasterHelper.ShowBarnToaster(12, 31),
        ["storage"] = static () => ToasterHelper.ShowStorageToaster(FarmStorageType.Silo, 8, 24),
        ["water"] = static () => ToasterHelper.ShowWaterToaster(90, 25),
        ["order-bonus"] = static () => ToasterHelper.ShowOrderboardBonusToaster(
            new ProtoOrderboardBonus
            {
                level = 3,
                rewards = [new() { rewardId = "coin" }, new() { rewardId = "speedseed" }, new() { rewardId = "coin" }, new() { rewardId = "Planks_01" }],
            },
            3f),
        ["tree-empty"] = static () => ToasterHelper.ShowMoneyTreeInfoToaster(new MoneyTreeState()),
        ["tree-growing"] = static () => ToasterHelper.ShowMoneyTreeInfoToaster(new MoneyTreeState
        {
            state = MoneyTreeState.MT_STATE_GROWING, growingSeconds = 5025, product = 1120, baseProduct = 1000,
        }),
        ["tree-ripe"] = static () => ToasterHelper.ShowMoneyTreeInfoToaster(new MoneyTreeState
        {
            state = MoneyTreeState.MT_STATE_MATURE, product = 1120, baseProduct = 1000, stealProduct = 80, kelvLevel = 4, stealCount = 2, defenceCount = 5,
        }),
        ["locked"] = static () => GenericLockedPanel.SpawnGenericLockedDialog(
            17, "Wholesaler", "Wholesaler_Locked_UnlockLevel", "Wholesaler_Locked_Text", GenericLockedPanel.IconType.SharpEyeSam),
        ["locked-friends"] = static () => GenericLockedPanel.SpawnGenericLockedDialog(
            1, "AllianceInfoPanel_Title", "AllianceLockedPanel_LevelRequired", "AllianceLockedPanel_RebuildEmbassy",
            GenericLockedPanel.IconType.FarmHands, isSocialGated: true),
        ["helper"] = static () => TimeReductionUI.Show(JueseEnum.toboEr1, 3600, 1080),
        ["helper-order"] = static () => TimeReductionUI.Show(JueseEnum.KVH1, 900, 45),
        ["banner"] = static () =>
        {
            GlobalNotification.instance?.ShowNotification("The fair opens on Saturday: bring your best jam!", 19, 2);
            return GlobalNotification.instance;
        },
        ["item"] = static () =>
        {
            var details = WQUIManager.Instance?.OpenCustomDialog<MoreItemInfoDialog>();
            details?.Setup(Item("Bread_01"), VLoc.T("Dialogs", "ItemDetails_Title") ?? "");
            return details;
        },
    };

    public static IEnumerable<string> All => Kinds.Keys;

    public static void Show(string kind)
    {
        if (!Kinds.TryGetValue(kind, out var show) || show() == null)
            throw new JourneyException($"There is no notice '{kind}'");
    }

    private static ProtoInventoryItem Item(string id) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(id)!;
}
