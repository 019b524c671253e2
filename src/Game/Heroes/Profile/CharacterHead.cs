namespace Shopvane;

/// <summary>Lets the player choose between the present photo and a new one.</summary>
public class CharacterHead : Component
{
    public Picture textrue_uploadIcon_cur, textrue_uploadIcon_new;

    /// <summary>Shown in place of a photo that doesn't exist.</summary>
    public SceneObject plusPanel, nonePanel;

    /// <summary>Shown on the chosen photo: the present one or the new one.</summary>
    public SceneObject sprite_curOk, sprite_uploadOk;

    public Button startBtn;

    private Picture? chosen;

    public override void Start()
    {
        Show(textrue_uploadIcon_cur, plusPanel, HeadPhotos.UploadName);
        Show(textrue_uploadIcon_new, nonePanel, HeadPhotos.FILE_NAME);
        Choose(textrue_uploadIcon_cur);
    }

    [Callable]
    public void OnTakeSave() => HeadPhotos.Take(() =>
    {
        if (this == null)
            return;
        Show(textrue_uploadIcon_new, nonePanel, HeadPhotos.FILE_NAME);
        WQEngineNotifications.RaiseSound("sndCamera");
        Choose(textrue_uploadIcon_new);
    });

    [Callable]
    public void OnSelectCur() => Choose(textrue_uploadIcon_cur);

    [Callable]
    public void OnSelectUpload() => Choose(textrue_uploadIcon_new);

    /// <summary>Makes the chosen photo the player's head.</summary>
    [Callable]
    public void OnConfirm()
    {
        if (chosen == textrue_uploadIcon_new)
            HeadPhotos.Accept();
        IconManager.ChooseHead(IconManager.OwnHeadId, IconManager.ICON_TYPE_UPLOAD);
        GameRegister.requestChange();
        OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private static void Show(Picture view, SceneObject none, string photo)
    {
        view.texture = HeadPhotos.Load(photo);
        none.Active = view.texture == null;
    }

    private void Choose(Picture view)
    {
        if (view.texture != null)
            chosen = view;
        sprite_curOk.Active = chosen == textrue_uploadIcon_cur;
        sprite_uploadOk.Active = chosen == textrue_uploadIcon_new;
        startBtn.IsUsable = chosen != null;
    }
}
