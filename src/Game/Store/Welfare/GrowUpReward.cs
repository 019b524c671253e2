namespace Shopvane;

/// <summary>What the praise fund pays for reaching a praise level.</summary>
public sealed class GrowUpReward
{
    private const string Treasure = "Treasure_01";

    public int id, level;

    [Column(Separator = '|')] public List<Currency.Item> items = [];

    public bool AlreadyGet
    {
        get => Prefs.GetInt("growUp_Gift_" + id) == 1;
        private set => Prefs.SetInt("growUp_Gift_" + id, value ? 1 : 0);
    }

    public bool IsReached => SuperMarketMgr.Instance.curPriseLevel >= level;

    public bool CanCollect => IsReached && !AlreadyGet && WelfareGiftManager.GiftBuyed(WelfareGiftType.Chengzhang);

    public void Collect(Vector3 from)
    {
        if (!CanCollect)
            return;
        AlreadyGet = true;
        // A treasure stands for a random prize.
        var prizes = items.SelectMany(static item => item.key == Treasure ? Enumerable.Range(0, item.amount).Select(static _ => Award.Draw()) : [item]);
        Prizes.Give([.. prizes], "WelfareGift", from);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }
}
