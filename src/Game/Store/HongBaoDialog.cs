namespace Shopvane;

/// <summary>A red packet: it opens by itself after a few seconds, and its gifts cost nothing.</summary>
public class HongBaoDialog : Component
{
    private const float closeTime = 6f;

    public string[] items = [];
    public int[] amounts = [];

    /// <summary>Where each gift lies.</summary>
    public Sprite[] rewardSprite = [];

    public Label[] rewardLabel = [];
    public Slider progressBar;

    /// <summary>Counts down on the closed packet.</summary>
    public Label shuzi;

    public SceneObject closedObj;
    public SceneObject hongBaoObj;

    private float curTime;

    public static HongBaoDialog? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        hongBaoObj.Active = false;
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
        progressBar.Value = 1f - curTime / closeTime;
        shuzi.Text = ((int)MathF.Ceiling(closeTime - curTime)).ToString();
        if (curTime >= closeTime)
            Unwrap();
    }

    [Callable]
    public void Unwrap()
    {
        closedObj.Active = false;
        hongBaoObj.Active = true;
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
    }

    [Callable]
    public void OnOkButtonClick()
    {
        for (var i = 0; i < items.Length; i++)
        {
            var place = rewardSprite[i].Owner.Position;
            var pickup = WQUIManager.Instance!.CreateMyDoober(items[i], amounts[i], place, 0f, true, items.Length, i, MarketHud.Instance?.InSupermarket == true);
            pickup.Position = place;
            pickup.Get<MyDoober>()!.pauseTime = 1f;
        }
        OnCancel();
    }

    [Callable]
    public void OnCancel() => WQUIManager.Instance?.CloseDialog(Owner);
}
