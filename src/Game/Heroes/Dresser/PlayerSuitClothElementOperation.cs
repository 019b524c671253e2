namespace PlayerSuitClothHelper;

/// <summary>A section of the dressing room: all hair, faces or clothes, and the colours that go with them. One section is open at a time.</summary>
public class PlayerSuitClothElementOperation : Component
{
    public PlyerClothConfEnum ClothEnum = PlyerClothConfEnum.Hair;

    /// <summary>The contents of the section, shown while it is open.</summary>
    public SceneObject body;

    public Grid partGrid;

    /// <summary>The colours for hair or skin; null for clothes, which have their own.</summary>
    public Grid? skinGrid;

    public override void Start()
    {
        QXCharactor.Instance!.ChangeGenderCallback += ReloadSuit;
        WQEngineNotifications.PlayerSuitClothChangEvent += PlayerSuitChange;
        ReloadSuit(QXCharactor.Instance.Gender);
    }

    public override void OnDestroy() => WQEngineNotifications.PlayerSuitClothChangEvent -= PlayerSuitChange;

    public void ReloadSuit(Gender gender)
    {
        partGrid.Fill<PlayerSuitClothElement, PlyerSuitClothConf>(
            PlayerSuitClothConfManager.GetConfByType(ClothEnum, gender), static (card, piece) => card.Setup(piece));
        skinGrid.Alive()?.Fill<PlayerSuitClothSkinElement, PlyerSuitClothConf>(
            PlayerSuitClothConfManager.GetConfByType(ClothEnum == PlyerClothConfEnum.Hair ? PlyerClothConfEnum.HairColor : PlyerClothConfEnum.FaceSkin, gender),
            static (swatch, colour) => swatch.Setup(colour));
    }

    /// <summary>Opens or closes the section, and moves the headings below it.</summary>
    [Callable]
    public void OnOpen(bool isOpen)
    {
        body.Active = isOpen;
        // A closed section has missed what the dice chose.
        PlayerSuitChange(QXCharactor.curSuitStr);
        Owner.Parent!.Get<Table>()!.Reposition();
    }

    private void PlayerSuitChange(string suit)
    {
        foreach (var card in partGrid.Owner.GetAllInChildren<PlayerSuitClothElement>())
            card.Show();
        foreach (var swatch in skinGrid.Alive()?.Owner.GetAllInChildren<PlayerSuitClothSkinElement>() ?? [])
            swatch.Show();
    }
}
