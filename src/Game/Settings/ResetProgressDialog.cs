using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Starts the whole game over once the player has typed the word that the dialog names. Another word, which our support knows, also gives the player a new
/// identity at all services.
/// </summary>
public class ResetProgressDialog : Component
{
    public Label? TitleLabel, Desc1Label, Desc2Label, Desc3Label, OkLabel;
    public TextField? Input;
    public WQButtonCallDelegate? Button;

    private string word = "", wordOfSupport = "";
    private Button? look;
    private bool buttonPressed, resetRequested;

    private string Typed => Input == null ? "" : Input.Text;

    private bool IsAnyWordTyped => Typed.Length > 0 && (Typed == word || Typed == wordOfSupport);

    public override void Start()
    {
        word = VLoc.T("Dialogs", "ResetProgress_Reset") ?? "";
        wordOfSupport = WQProtoDatabase.GetSetting("ResetIdentityWord")?.stringValue ?? "";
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

        string Text(string key) => VLoc.T("Dialogs", key, names) ?? "";
    }

    public override void Update()
    {
        if (look != null && look.IsUsable != IsAnyWordTyped)
            look.IsUsable = IsAnyWordTyped;
        if (!resetRequested)
            return;
        resetRequested = false;
        LeaveAlliance(static () =>
        {
            WQGameManager.ResetUserBlob();
            WQGameManager.Reload();
        });
    }

    [Callable]
    public void OnResetPlayerClick()
    {
        if (buttonPressed || !IsAnyWordTyped)
            return;
        if (!WQNetStatus.IsOnline())
            WQGenericDialog.OpenLocalized("ResetProgress_RetryTitle", "ResetProgress_RetryBody", "ResetProgress_RetryOk", null);
        else
        {
            buttonPressed = true;
            // The reload waits for the next frame: this one is still busy with the click.
            resetRequested = Typed == word;
            if (!resetRequested)
                LeaveAlliance(LeaveNetworks);
        }
    }

    /// <summary>Leaves the player's alliance, if there is one, and goes on whether or not that works.</summary>
    private static void LeaveAlliance(Action next)
    {
        if (AllianceManager.CurrentAlliance is { } alliance)
            alliance.Leave(_ => next());
        else
            next();
    }

    private void LeaveNetworks()
    {
        var networks = Enum.GetValues<VDKSNID>();
        var left = networks.Length;
        foreach (var network in networks)
            QXMiSocial.Logout(network, () =>
            {
                if (--left == 0)
                    QXAuth.DeleteStoredSessions(BeSomebodyElse);
            });
    }

    private void BeSomebodyElse(QXUsersession? session, string? error)
    {
        if (session is null)
        {
            buttonPressed = false;
            WQGenericDialog.OpenLocalized("ResetProgress_ErrorTitle", "ResetProgress_ErrorBody", "ResetProgress_ErrorOk", null);
            return;
        }
        var before = WQGameManager.PlayerID;
        WQGameManager.ResetUserBlob();
        WQGameManager.SetPlayerId(session.PlayerId);
        // SetPlayerId reloads the game itself when it replaces the id of another player.
        if (WQGameManager.PlayerID == before || before == 0)
            WQGameManager.Reload();
    }
}
