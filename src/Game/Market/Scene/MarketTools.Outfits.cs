using PlayerSuitClothHelper;

namespace Shopvane;

public static partial class MarketTools
{
    private static readonly PlyerClothConfEnum[] SuitPieces =
        [PlyerClothConfEnum.Hair, PlyerClothConfEnum.Face, PlyerClothConfEnum.Body, PlyerClothConfEnum.HairColor, PlyerClothConfEnum.FaceSkin];

    private static readonly PerRun<List<PlyerSuitClothConf>> SuitInfo = new(static () => []);

    /// <summary>The last suit that was put together.</summary>
    public static List<PlyerSuitClothConf> curSuitInfo => SuitInfo.Value;

    public static string curSuitStr => string.Join('|', curSuitInfo.Select(static piece => piece.id));

    /// <summary>Puts together a random suit for this gender. Kinds of pieces that have none to choose from are left out.</summary>
    public static void RandomSelect(Gender curGender)
    {
        curSuitInfo.Clear();
        foreach (var piece in SuitPieces)
            if (PlayerSuitClothConfManager.GetConfUsbaleByType(piece, curGender) is { Count: > 0 } choice)
                curSuitInfo.Add(Rng.Pick(choice));
    }

    /// <summary>Dresses somebody from the street.</summary>
    public static void SetNpcSuit(PlayerSuitCloth? playerSuitCloth, int gender)
    {
        if (playerSuitCloth == null)
            return;
        RandomSelect(playerSuitCloth.sex > 0 ? (Gender)(playerSuitCloth.sex - 1) : (Gender)gender);
        playerSuitCloth.SetCloth(SocialNet.UserID, curSuitStr);
    }
}
