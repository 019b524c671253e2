namespace Shopvane;

/// <summary>Where the player chooses a name.</summary>
public class GiveNameDialog : Component, IHardwareBackButtonHandler
{
    /// <summary>Somebody has a new name: whoever shows it shows it anew.</summary>
    public static Action? UpdatePlayerName;

    public TextField nameInput;
    public SceneObject? closeBtn;
    public SceneObject? btnRandomName;

    /// <summary>Where a refused name is explained.</summary>
    public SceneObject? TooltipContainer;

    public WQTooltip? TooltipTemplate;

    private bool isFirst = true;

    private static bool IsChinese => GameCenter.Instance?.GameLanguage == SystemLanguage.Chinese;

    /// <summary>For a player who already has a name and may keep it.</summary>
    public void Setup() => isFirst = false;

    public override void Start()
    {
        if (Prefs.GetInt("QxHadNamed") != 0)
            nameInput.Text = GameRegister.getPlayerName();
        else if (IsChinese)
            OnRandomName();
        closeBtn.Show(!isFirst);
        btnRandomName.Show(IsChinese);
        nameInput.OnSubmitted = _ => OnConfirm();
    }

    public override void OnDestroy() => WQTooltip.DismissAllTooltips();

    [Callable]
    public void OnRandomName() => nameInput.Text = NameManager.Instance?.getRandomName(Prefs.GetInt("QxSex")) ?? "";

    [Callable]
    public void OnConfirm()
    {
        if (NameManager.Instance?.checkRightful(nameInput.Text) is { } problem)
        {
            nameInput.Text = "";
            WQTooltip.AddTooltip(TooltipContainer, TooltipTemplate, problem);
            return;
        }
        Prefs.SetString("QxName", Uri.EscapeDataString(nameInput.Text));
        Prefs.SetInt("QxAgeGroup", 0);
        Prefs.SetInt("QxHadNamed", 1);
        Prefs.Save();
        UpdatePlayerName?.Invoke();
        GameCenter.UpdateUserInfo(GameRegister.getPlayerName(), "");
        OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.Instance?.CloseDialog(Owner);

    /// <summary>Nobody gets around the first name.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (!isFirst)
            return;
        flags.BackButtonEnabled = false;
        flags.CloseDialogInEngine = false;
    }
}
