namespace Shopvane;

/// <summary>The letters in the farm's mailbox.</summary>
public class MailReceive : Component
{
    /// <summary>Shown as what the mailbox holds, until there are more letters. It takes any number.</summary>
    private const int MaxMailNum = 30;

    public Grid itemGrid;
    public Label MailNum, address;

    /// <summary>Shown when there is no letter, and when there are several.</summary>
    public SceneObject noPost, takeAll;

    public override void Start()
    {
        address.Text = VLoc.T2("Dialogs", "Mail_Address", "name", GameRegister.getPlayerName()) ?? "";
        LocalMail.Changed += Show;
        Show();
    }

    public override void OnDestroy() => LocalMail.Changed -= Show;

    [Callable]
    public void TakeAll() => LocalMail.OpenAll(takeAll.Position);

    private void Show()
    {
        var letters = LocalMail.Letters;
        MailNum.Text = letters.Count > MaxMailNum ? $"{letters.Count}" : $"{letters.Count}/{MaxMailNum}";
        noPost.Active = letters.Count == 0;
        takeAll.Active = letters.Count(static letter => letter.Wish is null) > 1;
        var hasPresent = letters.Exists(static letter => letter is { Wish: null, Rewards.Count: > 0 });
        takeAll.GetInChildren<Label>(includeInactive: true)!.Text = hasPresent ? GameText.Of("ui_CollectAll") : VLoc.T("Dialogs", "Mail_PutAllAway") ?? "";
        itemGrid.Fill<MailList, MailListInfo>(letters, static (row, letter) => row.SetUp(letter));
    }
}
