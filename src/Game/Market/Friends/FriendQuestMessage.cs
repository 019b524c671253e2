namespace Shopvane;

/// <summary>The window in which the player writes a few words to ask somebody to be a friend.</summary>
public class FriendQuestMessage : Component
{
    private ulong targetUid;
    private Action succcall;

    public TextField input;

    /// <summary>Begins with a greeting that the player can send as it is.</summary>
    public void Init(ulong uid, Action sent)
    {
        (targetUid, succcall) = (uid, sent);
        input.Text = GameText.Of("ui_HelloNeighbour");
    }

    [Callable]
    public void OnSend()
    {
        if (string.IsNullOrWhiteSpace(input.Text))
        {
            MarketTools.Notice("emptyInviteTextTip", 1f);
            return;
        }
        if (FriendSystemServerManager.Instance!.Ask(targetUid) is { } problem)
            MarketTools.Notice(problem);
        else
            succcall();
        WQUIManager.CloseDialog(Owner);
    }
}
