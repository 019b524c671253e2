using System.Numerics;

namespace Shopvane;

/// <summary>A notice, pinned to the board.</summary>
public class NoticeSheet : Component
{
    private const float NoticeScale = 396f / 481f;

    private static readonly Vector2 ButtonPlace = new(0f, -166f);

    public Sprite picture;
    public Label title, text;

    /// <summary>The look of a notice that has a gift code, and of all others.</summary>
    public SceneObject gift, way;

    /// <summary>Leads to what the notice tells of.</summary>
    public SceneObject button;

    public Label[] buttonLabels = [];

    /// <summary>Covers the sheet with a published notice.</summary>
    public Picture whole;

    private NoticeCurrency notice = null!;

    private bool HasGift => notice.type == "JHM";

    public void Setup(NoticeCurrency shown)
    {
        notice = shown;
        whole.texture = DownloadNoticePic.PictureOf(notice.picname);
        whole.Owner.Active = notice.IsPublished;
        if (notice.IsPublished)
        {
            ShowPublished();
            return;
        }
        Place(ButtonPlace);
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
        WQUIManager.CloseDialog(GetInParents<NoticeManeger>()!.Owner);
        if (HasGift)
            NoticeOpenDialog.OpenGiftCode(notice.Code);
        else
            NoticeOpenDialog.Open(notice.desc);
    }

    /// <summary>Shows a published notice. The picture contains all texts but that of the button.</summary>
    private void ShowPublished()
    {
        title.Text = text.Text = "";
        gift.Active = HasGift;
        way.Active = !HasGift;
        button.Active = notice.type != "Normal";
        foreach (var label in buttonLabels)
            label.Text = VLoc.T("Dialogs", HasGift ? "NoticeBoard_UseCode" : "NoticeBoard_Show") ?? "";
        Place(notice.posbtnx == 0 && notice.posbtny == 0 ? ButtonPlace : new Vector2(notice.posbtnx, notice.posbtny) * NoticeScale);
    }

    private void Place(Vector2 at)
    {
        foreach (var label in buttonLabels)
            label.Owner.Parent!.LocalPosition = new Vector3(at, label.Owner.Parent.LocalPosition.Z);
    }

    private string Words(string part) => VLoc.T2("Dialogs", $"Notice_{notice.picname}_{part}", "code", notice.Code) ?? "";
}
