namespace Shopvane;

/// <summary>Begins the whole game anew, once the player has typed the word that the dialog names.</summary>
public class ResetProgressDialog : Component
{
    public Label? TitleLabel, Desc1Label, Desc2Label, Desc3Label, OkLabel;
    public TextField? Input;
    public WQButtonCallDelegate? Button;

    private string word = "";
    private Button? look;
    private bool buttonPressed, resetRequested;

    private bool IsWordTyped => Input != null && Input.Text == word;

    public override void Start()
    {
        word = VLoc.T("Dialogs", "ResetProgress_Reset") ?? "";
        var button = VLoc.T("Dialogs", "ResetProgress_OK") ?? "";
        var names = new OrderedMap
        {
            ["color1"] = WQProtoDatabase.GetSetting("ResetProgressNormalColor")?.stringValue ?? "",
            ["color2"] = WQProtoDatabase.GetSetting("ResetProgressBoldColor")?.stringValue ?? "",
            ["reset"] = word,
            ["ok"] = button,
        };
        TitleLabel.Write(Text("ResetProgress_Title"));
        Desc1Label.Write(Text("ResetProgress_Desc1"));
        Desc2Label.Write(Text("ResetProgress_Desc2"));
        Desc3Label.Write(Text("ResetProgress_Desc3"));
        OkLabel.Write(button);
        if (Button != null)
        {
            Button.Clicked += _ => OnResetPlayerClick();
            look = Button.Get<Button>();
        }
        WQToaster.DismissAllToasters();

        string Text(string key) => VLoc.T("Dialogs", key, names) ?? "";
    }

    public override void Update()
    {
        if (look != null && look.IsUsable != IsWordTyped)
            look.IsUsable = IsWordTyped;
        if (!resetRequested)
            return;
        resetRequested = false;
        WQGameManager.ResetUserBlob();
        WQGameManager.Reload();
    }

    [Callable]
    public void OnResetPlayerClick()
    {
        if (buttonPressed)
            return;
        if (!WQNetStatus.IsOnline())
            WQGenericDialog.OpenLocalized("ResetProgress_RetryTitle", "ResetProgress_RetryBody", "ResetProgress_RetryOk", null);
        else
            // The reload waits for the next frame: this one is still busy with the click.
            buttonPressed = resetRequested = IsWordTyped;
    }
}
