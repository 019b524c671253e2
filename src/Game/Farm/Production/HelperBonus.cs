namespace Shopvane;

/// <summary>What companions add to the farm's work, in thousandths. The family doesn't help yet.</summary>
public static class HelperBonus
{
    public static int FasterCrops => Of(JueseEnum.toboDa3);

    public static int FasterAnimals => Of(JueseEnum.toboEr3);

    /// <summary>How often a harvest is doubled.</summary>
    public static int DoubleCrops => Of(JueseEnum.toboDa2);

    public static int DoubleAnimals => Of(JueseEnum.toboEr2);

    public static int FasterSmallAnimals => Of(JueseEnum.PODDA);

    public static int SmallAnimalCoins => Of(JueseEnum.HARNVOLD);

    public static int SmallAnimalExperience => Of(JueseEnum.QUELT);

    public static int SmallAnimalPrice => Of(JueseEnum.SKERRO);

    private static int Of(JueseEnum role) => MoneyTreeManager.Instance?.GetCurMate((int)role)?.percentMax ?? 0;
}
