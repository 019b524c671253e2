/*
 * Shows one colour as a swatch, marks it while the current suit contains it, and passes a click on
 * to the open dressing room.
 */
namespace PlayerSuitClothHelper;

/// <summary>A colour of the hair or the skin.</summary>
public class PlayerSuitClothSkinElement : Component
{
    /// <summary>Shows the colour.</summary>
    public Sprite icon;

    public SceneObject selected;

    private PlyerSuitClothConf plyerSuitClothSkinConf = new();

    public void Setup(PlyerSuitClothConf conf)
    {
        plyerSuitClothSkinConf = conf;
        // White stands in when the piece yields no colour.
        icon.color = conf.ReadColour() ?? Color.White;
        Show();
    }

    public void Show() => selected.Active = QXCharactor.curSuitInfo.Contains(plyerSuitClothSkinConf);

    [Callable]
    public void OnClick() => QXCharactor.Instance?.ChangePlayerSuitCloth(plyerSuitClothSkinConf);
}
