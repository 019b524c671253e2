namespace Vap;

public enum AdCreativeType
{
    MRAID = 0,
    Image = 1,
}
