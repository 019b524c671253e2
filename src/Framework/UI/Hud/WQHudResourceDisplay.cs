namespace Shopvane;

/// <summary>A counter for one resource: it counts to a new amount while its picture swells, and rewards fly to it.</summary>
public class WQHudResourceDisplay : Component
{
    private const float CountSeconds = 0.5f;

    /// <summary>An item of the "currency" inventory.</summary>
    public string ResourceName = "";

    /// <summary>The number that is shown. It may still be counting towards the real amount.</summary>
    [Runtime]
    public int Amount;

    /// <summary>The picture that swells and that rewards fly to.</summary>
    public SceneObject? DooberAnchor;

    public Label? AmountLabel;
    public bool ShowMax;

    /// <summary>Shown while there is room for more.</summary>
    public SceneObject? PlusIcon;

    public Color AboveInventoryMaxColor = Color.White;

    /// <summary>Shown while the number counts.</summary>
    public SceneObject? FXObject;

    /// <summary>Whether it is outside the HUD. It then joins the current HUD for as long as it exists.</summary>
    public bool isNotOnHUD;

    private Vector3 _originalScale;
    private Color? normalColor;
    private Tween? FinishTweener;
    private int FinishTweenAmount;
    private WQHud? wqHud;

    /// <summary>The number that it is counting towards.</summary>
    public int Total => FinishTweener is { IsRunning: true } ? FinishTweenAmount : Amount;

    public virtual int tweenedAmount
    {
        get => Amount;
        set
        {
            Amount = value;
            if (AmountLabel == null)
                return;
            AmountLabel.Text = LocaleFormatter.formatNumber(value, "number");
            if (ShowMax)
                ShowRoom();
        }
    }

    /// <summary>The inventory that holds the resource.</summary>
    protected static WQInventory? Inventory => WQPlayer.Instance?.GetInventory("currency");

    public override void Awake()
    {
        Register();
    }

    /// <summary>A HUD that is made after the game has loaded has missed all earlier changes.</summary>
    public override void Start()
    {
        if (Amount == 0 && Inventory?.GetCount(ResourceName) is > 0 and var held)
            SetAmount(held);
    }

    public override void OnDestroy()
    {
        if (wqHud != null)
            wqHud.RemoveHudResourceDisplay(this);
    }

    public virtual bool DisplaysResource(string resourceName) => ResourceName == resourceName;

    public virtual void FinishTween() => SetAmount(FinishTweenAmount);

    public virtual void SetAmount(int totalAmount) => tweenedAmount = totalAmount;

    public virtual void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        if (FinishTweener != null)
        {
            FinishTweener.Kill();
            FinishTweener = null;
            ShowEffect(false);
        }
        if (totalAmount == tweenedAmount)
        {
            SetAmount(totalAmount);
            return;
        }
        FinishTweenAmount = totalAmount;
        FinishTweener = Tween.Value(() => tweenedAmount, v => tweenedAmount = (int)MathF.Round(v), totalAmount, CountSeconds, this)
            .InRealTime().Then(FinishTween);
        Pulse();
        ShowEffect(true);
    }

    /// <summary>Adds the limit to the number. The plus sign is only shown below it.</summary>
    protected virtual void ShowRoom()
    {
        var hasRoom = true;
        if (Inventory is { } inventory)
        {
            var cap = WQInventory.GetMaxValue(ResourceName);
            AmountLabel!.Text += "/" + cap;
            ShowOverflow(inventory);
            hasRoom = Amount < cap;
        }
        ShowPlus(hasRoom);
    }

    protected void ShowOverflow(WQInventory inventory)
    {
        normalColor ??= AmountLabel!.color;
        AmountLabel!.color = inventory.IsAboveInventoryCap(ResourceName) ? AboveInventoryMaxColor : normalColor.Value;
    }

    protected void ShowPlus(bool shown)
    {
        if (PlusIcon == null)
            return;
        PlusIcon.Active = shown;
        if (Get<Collider>() is { } touch)
            touch.Enabled = shown;
    }

    /// <summary>Shows the progress towards the next level. On the highest level there is no goal, only the progress.</summary>
    protected void ShowWay(Slider? bar, int progress, int? span)
    {
        var reached = LocaleFormatter.formatNumber(progress);
        AmountLabel.Write(span is { } whole ? reached + "/" + LocaleFormatter.formatNumber(whole) : reached);
        if (bar != null)
            bar.Value = span is { } way ? progress / (float)way : 1f;
    }

    protected virtual void Register()
    {
        if (!isNotOnHUD || WQUIManager.Instance == null)
            return;
        wqHud = WQUIManager.Instance.CurrentHud;
        wqHud.Alive()?.AddHudResourceDisplay(this);
    }

    protected void Pulse()
    {
        if (DooberAnchor.Alive() is not { } anchor)
            return;
        if (_originalScale == Vector3.Zero)
            _originalScale = anchor.LocalScale;
        new Sequence(anchor, realTime: true)
            .Append(Tween.Scale(anchor, _originalScale * 1.5f, 0.1f))
            .Append(Tween.Scale(anchor, _originalScale, 0.1f).With(Ease.InQuad));
    }

    private void ShowEffect(bool shown) => FXObject.Show(shown);
}
