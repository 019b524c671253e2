namespace Shopvane;

/// <summary>What customers pay and give to the player, at the till and in the shops of the street.</summary>
public partial class MarketNpcBuyer
{
    private static readonly Vector3 AboveHead = new(0f, 0.347f, 0f);

    /// <summary>The template of the purses that open above the till.</summary>
    public MarketNpcWallet? wallet;

    /// <summary>The purse above the till that opens for this customer.</summary>
    [Runtime] public MarketNpcWallet? walletCom;

    [Runtime] public Action? CollectCoin;
    [Runtime] public Action? CollectEnergy;
    [Runtime] public Action? CollectPrise;

    /// <summary>Opens a purse above the till. It pays out as it opens and as it closes.</summary>
    public void OpenWallet(Action openCoin, Action? openEnergy, Action openPrise)
    {
        CollectCoin = openCoin;
        CollectEnergy = openEnergy;
        CollectPrise = openPrise;
        walletCom = SuperMarket.GetOneWllet();
        if (walletCom == null)
        {
            walletCom = MarketTools.AddChild(wallet!, MarketCashier.Instance!.Owner);
            walletCom.Owner.LocalPosition = MarketCashier.Instance.walletPlace;
            SuperMarket.PushOneWllet(walletCom);
        }
        walletCom.Open(this);
    }

    public void PlayCollectCoinAnim()
    {
        var collect = CollectCoin;
        CollectCoin = null;
        collect?.Invoke();
    }

    public void PlayCollectEnergy_PriseAnim()
    {
        var (energy, praise) = (CollectEnergy, CollectPrise);
        CollectEnergy = CollectPrise = null;
        energy?.Invoke();
        praise?.Invoke();
        if (walletCom != null)
            walletCom.Owner.Active = false;
    }

    /// <summary>Pays in a shop of the street.</summary>
    public void ShopPay(ShopPayCategory category, int payAmount)
    {
        ShowReward(itemDoober[(int)category], payAmount, text: GameText.Of("ExtraMoney"));
        Grant((int)category, payAmount, "shopPay");
    }

    private void ShowReward(string item, int amount, int index = 0, string text = "") =>
        FloatingReward.CreateFloatingRewardByItem(Owner.Position + AboveHead, item, amount, index, text);

    /// <summary>Gives the player coins, praise, energy or gems.</summary>
    private void Grant(int slot, int amount, string reason)
    {
        switch ((ShopPayCategory)slot)
        {
            case ShopPayCategory.market_prise:
                SuperMarket.PlaySound("MarketFtueDialogOpen", "Sounds/");
                SuperMarketMgr.AddPrise(amount, excuteCallback: true);
                break;
            case ShopPayCategory.market_energy:
                if (!SuperMarket.CanAddEnergy())
                    break;
                SuperMarket.PlaySound("MarketFtueDialogOpen", "Sounds/");
                SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
                break;
            default:
                InventoryHelper.Currency?.Add(itemDoober[slot], amount, reason, allowMaxOverflow: false);
                SuperMarket.PlaySound("jinbi", "Sounds/ZaziZazuSound/");
                break;
        }
    }
}
