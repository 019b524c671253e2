namespace Shopvane;

/// <summary>Saves with each game whose it is, for whoever reads it. The profile itself is kept in the preferences.</summary>
public class Player : SavedComponent
{
    private const int Nobody = -1;

    public int id { get; private set; } = Nobody;
    public bool isFirst { get; private set; } = true;

    /// <summary>0 male, 1 female.</summary>
    public int sex { get; private set; }

    /// <summary>Whether the player is shown by a drawn head or a photo, as in <see cref="IconManager.OwnHeadType"/>.</summary>
    public int iconType { get; private set; }

    public int iconId { get; private set; } = 1;
    public string name { get; private set; } = "";
    public bool isRegister { get; private set; }
    public int vip { get; private set; }
    public int recharge { get; private set; }

    protected override void Exchange(SavedFields fields)
    {
        if (!fields.IsReading)
            TakeProfile();
        id = fields.Value("id", id, Nobody);
        isFirst = fields.Value("isFirst", isFirst, true);
        sex = fields.Value("sex", sex);
        iconType = fields.Value("iconType", iconType);
        iconId = fields.Value("iconId", iconId, 1);
        name = fields.Value("name", name, GameText.Of("profile_guest"));
        isRegister = fields.Value("isRegister", isRegister);
        vip = fields.Value("vip", vip);
        recharge = fields.Value("recharge", recharge);
    }

    private void TakeProfile()
    {
        id = (int)SocialNet.UserID;
        isFirst = QXCharactor.IsFirstTime;
        sex = (int)GameRegister.PlayerSex;
        (iconType, iconId) = (IconManager.OwnHeadType, IconManager.OwnHeadId);
        name = GameRegister.getPlayerName();
        isRegister = GameRegister.IsRegistered;
        vip = GameRegister.VipLevel;
    }
}
