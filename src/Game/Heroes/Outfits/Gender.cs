namespace PlayerSuitClothHelper;

public enum Gender
{
    Man = 0,
    Female = 1,
}
