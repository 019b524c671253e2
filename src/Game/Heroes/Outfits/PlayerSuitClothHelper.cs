namespace Shopvane;

/// <summary>The words of the dressing room.</summary>
public static class PlayerSuitClothHelper
{
    public enum Gender
    {
        Man = 0,
        Female = 1,
    }

    public enum PlyerClothConfEnum
    {
        Hair = 1,
        Face = 2,
        Body = 3,
        HairColor = 4,
        FaceSkin = 5,
        HairJewelry = 6,
    }
}
