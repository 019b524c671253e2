namespace PlayerSuitClothHelper;

/// <summary>A card of the dressing room: the player's figure as it would look with this piece.</summary>
public class PlayerSuitClothElement : Component
{
    public PlayerSuitCloth figure;
    public SceneObject selected;
    public Label nameLabel;

    private PlyerSuitClothConf plyerSuitClothConf = new();

    public void Setup(PlyerSuitClothConf conf)
    {
        plyerSuitClothConf = conf;
        nameLabel.Key = "Dialogs:" + conf.desc;
        Show();
    }

    public void Show()
    {
        figure.SetCloth(SocialNet.UserID, QXCharactor.SuitWith(plyerSuitClothConf));
        selected.Active = QXCharactor.curSuitInfo.Contains(plyerSuitClothConf);
    }

    [Callable]
    public void OnClick() => QXCharactor.Instance?.ChangePlayerSuitCloth(plyerSuitClothConf);
}
