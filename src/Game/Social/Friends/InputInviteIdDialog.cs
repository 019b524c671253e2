namespace Shopvane;

/// <summary>The dialog in which a new player names whoever has invited them. Both get something for it.</summary>
public class InputInviteIdDialog : Component, IHardwareBackButtonHandler
{
    private const string Told = "QxInputInviteId";
    private const float Patience = 15f;

    public TextField input_InviteId;

    /// <summary>Shown while the answer is on its way.</summary>
    public SceneObject spinnerObj;

    /// <summary>Whether the player has named somebody, which is possible once.</summary>
    public static bool IsTold => Prefs.GetInt(Told) == 1;

    private static List<Currency.Item> Welcome => DailyCoins.Grown(Currency.Item.LoadList("coin,200|key,50|Shovel_01,3"));

    [Callable]
    public void OnConfirm()
    {
        if (spinnerObj.Active || Haoyou.ReadNumber(input_InviteId.Text) is null)
            return;
        spinnerObj.Active = true;
        var turn = StartRoutine(GiveUp());
        GameCenter.Sdk?.setInviteFriendUid(input_InviteId.Text, answer =>
        {
            if (this == null || !spinnerObj.Active)
                return;
            turn.Stop();
            Receive(Json.ReadMap(answer) ?? []);
        });
    }

    [Callable]
    public void OnClose()
    {
        if (!spinnerObj.Active)
            WQUIManager.CloseDialog(Owner);
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.CloseDialogInEngine = flags.BackButtonEnabled = !spinnerObj.Active;

    private IEnumerator GiveUp()
    {
        yield return Wait.RealSeconds(Patience);
        Receive([]);
    }

    private void Receive(OrderedMap answer)
    {
        spinnerObj.Active = false;
        if (SavedValue.Read(answer, "status", 0) != 1)
        {
            ToasterHelper.ShowInfoToaster(SavedValue.Read(answer, "msg", GameText.Of("net_failed")));
            return;
        }
        Prefs.SetInt(Told, 1);
        Prefs.Save();
        Prizes.Give(Welcome, "invite", Owner.Position);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        OnClose();
        ToasterHelper.ShowInfoToaster(GameText.Of("invite_done"));
    }
}
