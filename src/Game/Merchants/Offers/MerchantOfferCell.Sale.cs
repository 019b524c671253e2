namespace Shopvane;

public partial class MerchantOfferCell
{
    private const float EffectSeconds = 1f;

    private static bool isSparedWaitTold;

    /// <summary>Hands over the goods, and lets the rewards fly. A card sells only once until it is set up again.</summary>
    /// <param name="isBuyThrough">Whether the goods have been taken already, and the missing ones paid for.</param>
    public void Sell(bool isBuyThrough)
    {
        if (!IsOpen || !Checked && !isBuyThrough)
            return;
        isSold = true;
        var (items, needs) = (string.Join(',', lines.Select(static line => line.itemId)), string.Join(',', lines.Select(static line => line.amount)));
        RaiseMerchantItemSold(data!, MerchantId, items, needs);
        if (!isBuyThrough)
            foreach (var line in lines)
                InventoryHelper.Currency?.Remove(line.itemId, line.amount, "MerchantOfferCell.Sell");
        WQGameNotifications.RaiseMarketSell(lines.Length > 1 ? "pairing" : data!.itemId, data!.amount, MerchantId);
        var (coins, xp) = (data.coinPrice + data.bonus, data.xp + data.xpBonus);
        Prizes.Give(InventoryHelper.SoftCurrency, coins, "merchant", (IconCoin.Alive() ?? Owner).Position);
        Prizes.Give("xp", xp, "merchant", (IconXP.Alive() ?? Owner).Position);
        CountSale(coins);
        SetWidgetsOnComplete();
        // The next offer moves in behind the card, which keeps its look until the end.
        Sold?.Invoke(this);
        StartRoutine(Celebrate());
    }

    private void OnSell(WQButtonCallDelegate button)
    {
        if (FTUELocked)
            return;
        if (!Checked)
            TellMissing();
        Sell(isBuyThrough: false);
    }

    private void TellMissing()
    {
        var missing = lines
            .Select(static line => KeyValuePair.Create(line.itemId, line.amount - InventoryHelper.CountOf(line.itemId)))
            .Where(static need => need.Value > 0);
        ToasterHelper.ShowInfoToaster(GameText.Of("order_missing", Currency.Words(missing)), 2f);
    }

    private void OnDismiss(WQButtonCallDelegate button)
    {
        if (Lessons.IsFTUEActive() || !IsOpen)
            return;
        var item = data!.itemId;
        Dismiss?.Invoke(this);
        RaiseMerchantItemDismiss(item);
        TellSparedWait();
    }

    /// <summary>Tells how much of the wait a helper saves, once in each run of the game. The countdown on the board shows it every time.</summary>
    private void TellSparedWait()
    {
        var spared = waitSeconds - MerchantBehavior.WaitSeconds(waitSeconds, Owner.Name == BoardCard);
        if (spared <= 0 || isSparedWaitTold)
            return;
        isSparedWaitTold = true;
        TimeReductionUI.Show(JueseEnum.KVH1, waitSeconds, spared);
    }

    /// <summary>Counts the sale for achievements, and for rules that ask what was sold lately.</summary>
    private void CountSale(int coins)
    {
        var merchant = MerchantId switch
        {
            "WholeSaler_01" => "SharpEyeSam",
            "VintnerBoard_01" => "VinyardMerchant",
            "PikesBarge_01" => "PikesBarge",
            _ => "Merchants",
        };
        var name = merchant + (lines.Length > 1 ? "Bundle" : "");
        Count("earnedAt" + name, coins);
        Count("salesAt" + name, 1);
        Count("soldAt" + name, lines.Sum(static line => line.amount));
        foreach (var line in lines)
            Count("soldAt" + merchant + line.itemId, line.amount);
        if (MerchantManager.Instance is not { } merchants)
            return;
        merchants.LogSale10m(data!.itemId, data.amount);
        if (data.bonus >= 1)
            merchants.LogSale1d("special" + merchant, 1);

        static void Count(string flag, int amount) => InventoryHelper.Flags?.Add(flag, Math.Max(0, amount), "Achievements");
    }

    private IEnumerator Celebrate()
    {
        CompleteEffectEdge.Alive()?.Play();
        CompleteEffectCenter.Alive()?.Play();
        yield return Wait.Seconds(EffectSeconds);
        yield return Leave("MerchantSellComplete");
    }

    private IEnumerator Leave(string clip)
    {
        if (Get<Animation>() is { } player && player[clip] is { } state)
        {
            player.Play(clip);
            yield return Wait.Seconds(state.Length);
        }
        Unveil?.Invoke(this);
    }
}
