namespace Shopvane;

/// <summary>Shows the sum of all special currencies; a panel beside it lists them one by one.</summary>
public class HudDPDisplay : Component
{
    private const float CountSeconds = 0.5f;

    public SceneObject? DooberAnchor;
    public Label? AmountLabel;
    public SceneObject? DPExpanded;

    private string[] ResourceNames = [];
    private int[] Amount = [];
    private int TotalAmount, _minLevel = 99;
    private bool _expanded;
    private Tween? counting;

    public bool Unlocked => InventoryHelper.CountOf("level") >= _minLevel;

    public int tweenedAmount
    {
        get => TotalAmount;
        set
        {
            TotalAmount = value;
            AmountLabel.Write($"{value}");
        }
    }

    public override void Awake()
    {
        ResourceNames = GameProtoDatabase.GetSpecialCostCurrencyNames();
        Amount = new int[ResourceNames.Length];
        foreach (var name in ResourceNames)
            if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(name) is { } item)
                _minLevel = Math.Min(_minLevel, item.levelUnlock);
        WQLevelManager.LevelUp += OnLevelUp;
        Owner.Active = Unlocked;
        SetExpanded(false);
    }

    public override void OnDestroy() => WQLevelManager.LevelUp -= OnLevelUp;

    /// <summary>False when the resource isn't a special currency.</summary>
    public bool SetDisplayAmount(string resourceName, int changedAmount)
    {
        var isMine = false;
        for (var i = 0; i < ResourceNames.Length; i++)
            if (ResourceNames[i] == resourceName)
                (Amount[i], isMine) = (changedAmount, true);
        if (!isMine)
            return false;
        counting?.Kill();
        counting = Tween.Value(() => tweenedAmount, v => tweenedAmount = (int)MathF.Round(v), Amount.Sum(), CountSeconds, this).InRealTime();
        return true;
    }

    public void SetExpanded(bool expanded)
    {
        if (DPExpanded == null)
            return;
        _expanded = expanded;
        DPExpanded.Active = expanded && Unlocked;
        Owner.Active = !expanded && Unlocked;
        if (!expanded && Get<Collider>() is { } touch)
            touch.Enabled = Unlocked;
    }

    private void OnLevelUp(WQLevelManager manager, ProtoLevel level)
    {
        Owner.Active = Unlocked;
        SetExpanded(_expanded);
    }
}
