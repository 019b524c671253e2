namespace Shopvane;

public partial class JueseUpDialog
{
    private const int LevelPoint = 7, TenLevelsPoint = 8, LevelsAtOnce = 10, CoinsForLevel = 3;

    private const string LevelReason = "RoleNormalLevelUp";

    /// <summary>Buys the companion that is shown.</summary>
    [Callable]
    public void OnBuyRole()
    {
        var companion = Companion;
        if (!companion.IsLock)
            return;
        if (companion.costType == "rmb")
            PaymentSDK.doCharge(companion.payId, OpenPos, nameLabel.Text, () => Unlock(companion));
        else if (companion.costType == InventoryHelper.HardCurrency)
            GemPurchase.Offer(companion.costValue, "JueseUpDialog", "companion", "BuyJuese", () => companion.IsLock, () => Unlock(companion));
        else
            LargeSum.Ask(companion.costType ?? "", companion.costValue, () =>
            {
                if (companion.IsLock && InventoryHelper.Pay(companion.costType ?? "", companion.costValue, "BuyJuese"))
                    Unlock(companion);
            });
    }

    /// <summary>
    /// Buys one level. A player who is short of what it costs is told so, or offered the whole level for money where that is cheaper than what is
    /// missing. A companion who isn't here yet is bought first.
    /// </summary>
    [Callable]
    public void levelup()
    {
        if (Companion.IsLock)
        {
            OnBuyRole();
            return;
        }
        var (companion, next) = (Companion, Levels.getJueseData(jueseDialog, Companion.Level + 1));
        var level = companion.Level;
        if (IAPManager.IsMoneyCheaper(LevelPoint, InventoryHelper.GetRemainingItems([PriceOf(next)], InventoryHelper.Currency!)))
            OfferMoney(companion, next.costID);
        else if (next.costID == InventoryHelper.HardCurrency)
            GemPurchase.Offer(next.costValue, "JueseUpDialog", "jueseLevelup", LevelReason, () => companion.Level == level, () => Raise(companion, 1));
        else
            LargeSum.Ask(next.costID, next.costValue, () =>
            {
                if (companion.Level == level && InventoryHelper.Pay(next.costID, next.costValue, LevelReason))
                    Raise(companion, 1);
            });
    }

    /// <summary>Buys ten levels at once, or all that are left, for money.</summary>
    [Callable]
    public void levelupSp()
    {
        var companion = Companion;
        PaymentSDK.doCharge(TenLevelsPoint, OpenPos, LevelsAhead(companion, GameText.Of("role_ten_levels")), () => Raise(companion, LevelsAtOnce));
    }

    /// <summary>Says what ten levels bring: near the last one, they are fewer.</summary>
    private static string LevelsAhead(Pet companion, string ten) =>
        companion.Level + LevelsAtOnce <= MoneyTreeManager.MaxLevel ? ten : GameText.Of("role_last_levels", MoneyTreeManager.MaxLevel);

    private static KeyValuePair<string, int> PriceOf(JueseCurrency level) => KeyValuePair.Create(level.costID, level.costValue);

    /// <summary>Whether ten levels for money cost less than one by one. They don't for a beginner, nor ever for Clover.</summary>
    private static bool AreTenCheaper(Pet companion)
    {
        var ahead = Enumerable.Range(companion.Level + 1, Math.Min(LevelsAtOnce, MoneyTreeManager.MaxLevel - companion.Level));
        return IAPManager.IsMoneyCheaper(TenLevelsPoint, ahead.Select(level => PriceOf(Levels.getJueseData(jueseDialog, level))));
    }

    private static void OfferMoney(Pet companion, string missing)
    {
        var question = GameText.Of("role_short", GameText.Of(missing), PayConstant.PriceText(LevelPoint));
        Question.Ask("", question, () => PaymentSDK.doCharge(LevelPoint, OpenPos, GameText.Of("role_upgrade"), () => Raise(companion, 1)));
    }

    private static void Unlock(Pet companion)
    {
        companion.IsLock = false;
        WQEngineNotifications.RaiseSound("sndNewHero");
        Instance?.Celebrate();
    }

    /// <summary>Raises a companion's level, even if the dialog has closed or shows somebody else by now.</summary>
    private static void Raise(Pet companion, int levels)
    {
        companion.Level += levels;
        WQEngineNotifications.RaiseSound("sndShelfUpgraded");
        Instance?.Celebrate();
        Instance?.DropCoins(CoinsForLevel);
    }

    private void Celebrate()
    {
        levelupBtn.Get<Button>()!.Renew();
        Refresh();
        Say("Happy");
        levelupEffect.Active = true;
        levelupEffect.LocalScale = Vector3.Zero;
        Tween.Scale(levelupEffect, Vector3.One, 0.35f).InRealTime().Then(() => levelupEffect.Active = false);
        modelParent.GetInChildren<Animation>()?.CrossFade("celebrate");
    }
}
