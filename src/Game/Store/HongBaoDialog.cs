namespace Shopvane;

/// <summary>A red packet: it opens by itself after a few seconds, and its gifts cost nothing.</summary>
public class HongBaoDialog : Component, IHardwareBackButtonHandler
{
    private const float closeTime = 6f, Pale = 0.45f;

    public string[] items = [];
    public int[] amounts = [];

    /// <summary>Where each gift lies.</summary>
    public Sprite[] rewardSprite = [];

    public Label[] rewardLabel = [];

    /// <summary>All of them; pale until the packet opens.</summary>
    public Panel gifts;

    /// <summary>Counts down on the closed packet.</summary>
    public Label shuzi;

    public SceneObject closedObj;
    public SceneObject hongBaoObj;

    private float curTime;
    private bool isTaken;

    public static HongBaoDialog? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        hongBaoObj.Active = false;
        gifts.alpha = Pale;
        for (var i = 0; i < items.Length; i++)
        {
            rewardSprite[i].SetSprite(Currency.IconOf(items[i]), keepOldScale: true);
            rewardLabel[i].Text = "×" + amounts[i];
        }
    }

    public override void Update()
    {
        if (hongBaoObj.Active)
            return;
        curTime += Clock.UnscaledDelta;
        shuzi.Text = ((int)MathF.Ceiling(closeTime - curTime)).ToString();
        if (curTime >= closeTime)
            Unwrap();
    }

    [Callable]
    public void Unwrap()
    {
        closedObj.Active = false;
        hongBaoObj.Active = true;
        gifts.alpha = 1f;
        WQEngineNotifications.RaiseSound("sndGift");
    }

    /// <summary>However an opened packet is closed, its gifts are the player's.</summary>
    [Callable]
    public void OnCancel()
    {
        if (hongBaoObj.Active && !isTaken)
            OnOkButtonClick();
        else
            Close();
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnCancel();
    }

    [Callable]
    public void OnOkButtonClick()
    {
        isTaken = true;
        for (var i = 0; i < items.Length; i++)
        {
            var place = rewardSprite[i].Owner.Position;
            var pickup = WQUIManager.Instance!.CreateMyDoober(items[i], amounts[i], place, 0f, true, items.Length, i, MarketHud.Instance?.InSupermarket == true);
            pickup.Position = place;
            pickup.Get<MyDoober>()!.pauseTime = 1f;
        }
        Close();
    }

    private void Close() => WQUIManager.Instance?.CloseDialog(Owner);
}
