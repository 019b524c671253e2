namespace Shopvane;

/// <summary>A notice, pinned to the board.</summary>
public class NoticeSheet : Component
{
    public Sprite picture;
    public Label title, text, buttonLabel;
    public SceneObject button;

    private NoticeCurrency notice = null!;

    public void Setup(NoticeCurrency shown)
    {
        notice = shown;
        picture.SetSpriteToFit(notice.picname);
        title.Text = Words("Title");
        text.Text = Words("Text");
        button.Active = notice.type != "Normal";
        buttonLabel.Text = button.Active ? Words("Button") : "";
    }

    [Callable]
    public void OnButton()
    {
        WQUIManager.Instance?.CloseDialog(GetInParents<NoticeManeger>()!.Owner);
        if (notice.type == "JHM")
            NoticeOpenDialog.OpenGiftCode(notice.desc);
        else
            NoticeOpenDialog.Open(notice.desc);
    }

    private string Words(string part) => VLoc.T("Dialogs", $"Notice_{notice.picname}_{part}") ?? "";
}
