namespace Shopvane;

/// <summary>Sells a robot for the little farm, which collects for the player what the small animals earn while nobody is there.</summary>
public sealed class BuyJijiaDialog : Component
{
    public const int PayId = 23;

    private const float TurnPerUnit = 0.6f, ThanksSeconds = 5f;
    private const string Bought = "isJijiaBuyed", BoughtAt = "JijiaBuyedTime";

    public Label costLabel;

    /// <summary>The robot. It can be turned with a finger, and answers a tap.</summary>
    public SceneObject modelObject;

    private bool isDrag;

    public static bool IsBought => Prefs.GetInt(Bought) == 1;

    /// <param name="then">Runs once the player has paid.</param>
    public static void Buy(Action then) => PaymentSDK.doCharge(PayId, 0, VLoc.T("Dialogs", "LittleFarm_Robot") ?? "", () =>
    {
        Prefs.SetInt(Bought, 1);
        Prefs.SetString(BoughtAt, Clock.LocalNow.ToString(System.Globalization.CultureInfo.InvariantCulture));
        then();
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "LittleFarm_RobotHere") ?? "", ThanksSeconds, customIcon: "robot-card");
    }, picture: "robot-card");

    public override void Start() => PocketMoneyPill.ShowPrice(costLabel, PayId);

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        isDrag = true;
        modelObject.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, -delta.X * TurnPerUnit * MathF.PI / 180f);
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (!pressed && !isDrag)
            modelObject.GetInChildren<Figure>()?.Animation?.CrossFade("lift");
        isDrag = false;
    }

    [Callable]
    public void OnBuyRole() => Buy(() =>
    {
        if (this != null)
            OnClose();
    });

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
