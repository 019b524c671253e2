namespace Shopvane;

/// <summary>Apologises to the player. The gift is given when the dialog closes, however that happens.</summary>
public sealed class OopsDialog : Component
{
    public const string AcceptedVersion = "lastAcceptedOopsVersion", AcceptedVersionSub = "lastAcceptedOopsVersionSub";

    public Label? titleLabel, bodyLabel, buttonLabel, rewardAmountLabel;
    public Sprite? rewardIcon;

    private WQOopsConfiguration? configuration;

    public void Setup(WQOopsConfiguration config)
    {
        configuration = config;
        titleLabel.Write(Text(config.Title));
        bodyLabel.Write(Text(config.Body));
        buttonLabel.Write(Text(config.Button));
        if (ItemManager.Instance?.GetItem(config.Currency) is not { } item)
            return;
        rewardAmountLabel.Write(VLoc.T2("Dialogs", "Oops_KeysAmount", "amount", config.Amount, "itemName", item.GetItemNameToken(config.Amount)));
        rewardIcon.SetSpriteToFit(item.icon);
        if (rewardIcon != null)
            rewardIcon.Owner.LocalScale *= config.Scale / 100f;
    }

    [Callable]
    public void OnDialogClosing()
    {
        if (configuration is not { } message)
            return;
        configuration = null;
        if (message.Amount > 0 && rewardIcon != null)
            Prizes.Give(message.Currency, message.Amount, "Apology", rewardIcon.Owner.Position);
        InventoryHelper.SetFlag(AcceptedVersion, message.Version);
        InventoryHelper.SetFlag(AcceptedVersionSub, 0);
        if (message.IsOwn)
            WQOopsManager.DeleteOopsBlob();
    }

    private static string Text(OrderedMap texts)
    {
        var text = texts.GetValueOrDefault(VLocManager.Instance?.Locale ?? "en_US") ?? texts.GetValueOrDefault("en_US");
        return $"{text}".Replace("{nl}", "\n");
    }
}
