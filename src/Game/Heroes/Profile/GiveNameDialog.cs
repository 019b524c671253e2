namespace Shopvane;

/// <summary>Where the player chooses a name.</summary>
public class GiveNameDialog : Component, IHardwareBackButtonHandler
{
    /// <summary>Called when the player has a new name, so that it can be shown everywhere.</summary>
    public static Action? UpdatePlayerName;

    public TextField nameInput;
    public SceneObject? closeBtn;
    public SceneObject? btnRandomName;

    /// <summary>Where a refused name is explained.</summary>
    public SceneObject? TooltipContainer;

    public WQTooltip? TooltipTemplate;

    private bool isFirst = true;
    private WQTooltip? reason;

    /// <summary>Whether a name can be drawn for the player: the lists are Chinese.</summary>
    internal static bool CanBeNamed => GameCenter.GameLanguage == SystemLanguage.Chinese;

    /// <summary>Call this for a player who already has a name and may keep it.</summary>
    public void Setup() => isFirst = false;

    public override void Start()
    {
        if (Prefs.GetInt(GameRegister.PLAYERKEY_HADNAMEED) != 0)
            nameInput.Text = GameRegister.getPlayerName();
        else if (CanBeNamed)
            OnRandomName();
        closeBtn.Show(!isFirst);
        btnRandomName.Show(CanBeNamed);
        nameInput.OnSubmitted = _ => OnConfirm();
        nameInput.Enter();
    }

    /// <summary>Takes out spaces, as a name is one word. Why the last one was refused stays visible until the player types again.</summary>
    public override void Update()
    {
        if (nameInput.Text.Contains(' '))
            nameInput.Text = nameInput.Text.Replace(" ", "");
        if (nameInput.Text.Length > 0)
            reason.Alive()?.Hide();
    }

    public override void OnDestroy() => WQTooltip.DismissAllTooltips();

    [Callable]
    public void OnRandomName() => nameInput.Text = NameManager.Instance?.getRandomName((int)GameRegister.PlayerSex) ?? "";

    [Callable]
    public void OnConfirm()
    {
        if (NameManager.Instance?.checkRightful(nameInput.Text) is { } problem)
        {
            nameInput.Text = "";
            nameInput.Enter();
            reason = WQTooltip.AddTooltip(TooltipContainer, TooltipTemplate, problem);
            return;
        }
        GameRegister.Rename(nameInput.Text);
        OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    /// <summary>The back key can't be used to get around the first name.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (!isFirst)
            return;
        flags.BackButtonEnabled = false;
        flags.CloseDialogInEngine = false;
    }
}
