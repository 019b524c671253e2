namespace Shopvane;

/// <summary>A message about something in the build store that the player can look forward to.</summary>
public sealed class SiloTeaseMOTD : DialogMOTD
{
    /// <summary>Tells the level from which on it can be had.</summary>
    public Label? UnlockLabel;

    /// <summary>What the message is about, unless its record names something else.</summary>
    public string _itemId = SiloManager.SILO_PROTO_ID;

    public override void Start()
    {
        if (MotdData?.marketItemId is { Length: > 0 } wanted)
            _itemId = wanted;
        if (WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(_itemId) is { } item)
            UnlockLabel.Write(VLoc.T2("Dialogs", "MOTD_Silo_Teaser_Unlock", "level", item.levelUnlock));
    }

    public override void OnClick()
    {
        ClosePanel();
        Market.OpenDialog(_itemId);
    }
}
