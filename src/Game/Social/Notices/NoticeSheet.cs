namespace Shopvane;

/// <summary>A notice, pinned to the board.</summary>
public class NoticeSheet : Component
{
    public Sprite picture;
    public Label title, text;

    /// <summary>The look of a notice that has a gift code, and of all others.</summary>
    public SceneObject gift, way;

    /// <summary>Leads to what the notice tells of.</summary>
    public SceneObject button;

    public Label[] buttonLabels = [];

    private NoticeCurrency notice = null!;

    private bool HasGift => notice.type == "JHM";

    public void Setup(NoticeCurrency shown)
    {
        notice = shown;
        picture.SetSpriteToFit(notice.picname);
        title.Text = Words("Title");
        text.Text = Words("Text");
        gift.Active = HasGift;
        way.Active = !HasGift;
        button.Active = notice.type != "Normal";
        foreach (var label in buttonLabels)
            label.Text = button.Active ? Words("Button") : "";
    }

    [Callable]
    public void OnButton()
    {
        WQUIManager.Instance?.CloseDialog(GetInParents<NoticeManeger>()!.Owner);
        if (HasGift)
            NoticeOpenDialog.OpenGiftCode(notice.desc);
        else
            NoticeOpenDialog.Open(notice.desc);
    }

    private string Words(string part) => VLoc.T("Dialogs", $"Notice_{notice.picname}_{part}") ?? "";
}
