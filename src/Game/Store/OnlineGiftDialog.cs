namespace Shopvane;

/// <summary>Gives a player without internet a little something for switching it on, once.</summary>
public class OnlineGiftDialog : Component
{
    private const string Received = "receiveOnlineGift";
    private const float SecondsToConnect = 3f;

    /// <summary>What a beginner gets. It grows with the player, as all gifts do.</summary>
    private const int CoinsAtFirst = 100;

    public Label amountLabel;
    public Button receiveBtn;
    public SceneObject spinnerSun;

    public static bool IsWaiting => !DeviceInfo.Current.IsOnline && Prefs.GetString(Received).Length == 0;

    private static int Coins => DailyCoins.RoundGrown(InventoryHelper.SoftCurrency, CoinsAtFirst);

    public override void Start() => amountLabel.Text = "×" + LocaleFormatter.formatNumber(Coins);

    [Callable]
    public void OnReceive()
    {
        receiveBtn.IsUsable = false;
        spinnerSun.Active = true;
        GameCenter.ShowWifiSettingPage();
        StartRoutine(GiveWhenConnected());
    }

    private IEnumerator GiveWhenConnected()
    {
        yield return Wait.RealSeconds(SecondsToConnect);
        if (Prefs.GetString(Received).Length > 0)
        {
            ToasterHelper.ShowInfoToaster(GameText.Of("online_gift_taken"));
        }
        else
        {
            Prefs.SetString(Received, "received");
            Prefs.Save();
            InventoryHelper.AddItem("currency", InventoryHelper.SoftCurrency, Coins, "OnlineGift");
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"));
        }
        WQUIManager.CloseDialog(Owner);
    }
}
