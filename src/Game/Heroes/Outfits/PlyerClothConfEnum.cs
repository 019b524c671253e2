namespace PlayerSuitClothHelper;

/// <summary>The kinds of pieces that make up a suit.</summary>
public enum PlyerClothConfEnum
{
    Hair = 1,
    Face = 2,
    Body = 3,
    HairColor = 4,
    FaceSkin = 5,
    HairJewelry = 6,
}
