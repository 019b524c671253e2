namespace Shopvane;

/// <summary>One kind of helping hand.</summary>
public class HelpingHandCard : Component
{
    public string handId = "";

    /// <summary>The name of the setting for the level from which this hand can be sent.</summary>
    public string unlockSetting = "";

    public SceneObject active, locked;
    public Label lockLabel;

    [Runtime] public HelpingHandDialog dialog { get; set; }

    public bool IsLocked => WQLevelManager.CurLevel < UnlockLevel;

    private int UnlockLevel => WQProtoDatabase.GetSetting(unlockSetting);

    public override void Start()
    {
        locked.Active = lockLabel.Owner.Active = IsLocked;
        lockLabel.Text = VLoc.T2("Dialogs", "MarketCard_Unlock", "levelNum", UnlockLevel) ?? "";
    }

    [Callable]
    public void OnChoose() => dialog.Choose(this);
}
