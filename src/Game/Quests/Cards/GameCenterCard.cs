namespace Shopvane;

/// <summary>The card of one game of the fair, with a few words about it.</summary>
public class GameCenterCard : Component
{
    public Sprite spriteIcon;
    public Picture picture;
    public Label labelName, labelAbout;

    private Games game = null!;
    private PromotionDataVO? promoted;

    /// <summary>The class on the root of the game's dialog.</summary>
    private string Dialog => game.type switch
    {
        GameType.Cow => nameof(CatchCow),
        GameType.Cards => nameof(MagicCardDialog),
        GameType.Raffle => "YiYuanRoravBao",
        _ => "SocialDailyBonusDialog",
    };

    public void SetUp(Games shown)
    {
        game = shown;
        Owner.Name = $"{game.type}";
        spriteIcon.SetSpriteToFit(game.icon);
        labelName.Key = game.name;
        labelAbout.Key = game.about;
        if (game.type != GameType.More)
            return;
        PromotionManager.pushLoadEnd += Promote;
        Promote();
    }

    public override void OnDestroy() => PromotionManager.pushLoadEnd -= Promote;

    [Callable]
    public void EnterGame()
    {
        var ui = WQUIManager.Instance!;
        if (game.type == GameType.More)
        {
            if (promoted is not null)
                PromotionDetailUI.OpenUI(promoted);
            else
                ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Fair_Soon") ?? "", 1.5f);
        }
        else if (ui.OpenDialog(ui.FindDialogWith(Dialog)) is not null && GetInParents<GameCenterUI>() is { } fair)
            WQUIManager.CloseDialog(fair.Owner);
    }

    /// <summary>The last card shows one of the publisher's other games, once its picture is there.</summary>
    private void Promote()
    {
        if (promoted is not null || PromotionManager.Instance.Alive()?.GetPromontion(PromotionType.ICON, hasDetail: true) is not { } found)
            return;
        promoted = found;
        (labelName.Text, picture.texture) = (found.title, found.iconTexture);
        (picture.Owner.Active, spriteIcon.Owner.Active) = (true, false);
        PromotionManager.Shown(found);
    }
}
