namespace Shopvane;

/// <summary>Tells about a promoted game, and opens its page if the player wants to see it.</summary>
public sealed class PromotionDetailUI : Component
{
    public Picture img;
    public Label title, description;

    private PromotionDataVO data = null!;

    public static void OpenUI(PromotionDataVO game) => WQUIManager.Instance?.OpenCustomDialog<PromotionDetailUI>()?.SetData(game);

    [Callable]
    public void OnClickOpen()
    {
        PromotionManager.OpenUrl(data);
        WQUIManager.CloseDialog(Owner);
    }

    private void SetData(PromotionDataVO shown)
    {
        data = shown;
        (img.texture, title.Text, description.Text) = (shown.imgTexture, shown.title, shown.description);
    }
}
