namespace Shopvane;

/// <summary>Tells whether a message of the day may be shown now. The first check that it fails is noted in the card, for developers.</summary>
public static class ProtoMotdExtensions
{
    public static bool IsPurchase(this ProtoMotd card) =>
        card.cardType is <= MotdCardType.FlashSale or MotdCardType.StarterPackAndroid or MotdCardType.StarterPackKindle or MotdCardType.LapserPack;

    /// <summary>Includes cards that lead to the shop.</summary>
    public static bool IsOffer(this ProtoMotd card) => card.IsPurchase() || card.cardType == MotdCardType.RepeatBuyer;

    /// <summary>Whether the card can be shown without a network. Purchases and greetings can't.</summary>
    public static bool IsOfflineVisible(this ProtoMotd card) => !card.IsPurchase() && card.cardType != MotdCardType.WelcomeWagon;

    public static bool CheckRequirements(this ProtoMotd card)
    {
        card.diagnosticMessage =
            WQTime.CurrentUnix() < card.runtimeCooldownExpiration ? "cools down"
            : InventoryHelper.CountOf("level") < card.levelRequirement ? $"from level {card.levelRequirement}"
            : !card.CheckExperiment() ? $"for other variants of {card.experimentName}"
            : !card.customRequirements.EvaluateOrDefault(true) ? "its own rule says no"
            : card.autopopMaxViews > 0 && card.runtimeAutopopViewedCount >= card.autopopMaxViews ? "was seen often enough"
            : (card.IsOffer() || !card.IsOfflineVisible()) && !WQNetStatus.IsOnline() ? "needs the network"
            : card.IsPurchase() ? WhyNotSold(card.Packages())
            : null;
        return card.diagnosticMessage is null;
    }

    public static bool CheckExperiment(this ProtoMotd card) =>
        string.IsNullOrEmpty(card.experimentName) || card.variants?.Contains(ExperimentManager.GetExperimentVariant(card.experimentName)) == true;

    /// <summary>The packages that a purchase card sells to this player. In a sale, other players may get other ones.</summary>
    public static string[] Packages(this ProtoMotd card)
    {
        if (card.cardType != MotdCardType.FlashSale)
            return [card.cardDataProtoId ?? ""];
        var variant = ExperimentManager.GetExperimentVariant(card.experimentName);
        return WQProtoDatabase.GetDataByTypeAndId<ProtoFlashSaleMotd>(card.flashSaleId)
            ?.packages.FirstOrDefault(group => group.experimentVariant == variant)?.iapKeys ?? [];
    }

    private static string? WhyNotSold(string[] packages) => packages is [] ? "has nothing for this player"
        : Array.Find(packages, static id => !IsOnSale(id)) is { } missing ? $"{missing} is not for sale" : null;

    private static bool IsOnSale(string package) => WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(package)?.showToUser == true;
}
