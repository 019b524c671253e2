namespace PlayerSuitClothHelper;

/// <summary>What a suit is put together from.</summary>
public enum PlyerClothConfEnum
{
    Hair = 1,
    Face = 2,
    Body = 3,
    HairColor = 4,
    FaceSkin = 5,
    HairJewelry = 6,
}
