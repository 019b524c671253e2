using QXFamily;

namespace Shopvane;

/// <summary>What companions and the family add to the farm's work, in thousandths.</summary>
public static class HelperBonus
{
    public static int FasterCrops => Of(JueseEnum.toboDa3) + Of(SkillFeature.Crop);

    public static int FasterAnimals => Of(JueseEnum.toboEr3) + Of(SkillFeature.Anim);

    public static int FasterCrafting => Of(JueseEnum.KVH3) + Of(SkillFeature.Mill);

    /// <summary>How often a harvest is doubled.</summary>
    public static int DoubleCrops => Of(JueseEnum.toboDa2);

    public static int DoubleAnimals => Of(JueseEnum.toboEr2);

    /// <summary>How often a workshop makes two of something.</summary>
    public static int DoubleCrafting => Of(JueseEnum.KVH2);

    /// <summary>How much more there is when a companion finds coins.</summary>
    public static int FoundCoins => Of(JueseEnum.RIVVIN);

    public static int FasterSmallAnimals => Of(JueseEnum.PODDA);

    public static int SmallAnimalCoins => Of(JueseEnum.HARNVOLD);

    public static int SmallAnimalExperience => Of(JueseEnum.QUELT);

    public static int SmallAnimalPrice => Of(JueseEnum.SKERRO);

    /// <summary>Rolls whether one harvest or one piece of work is doubled. The chance is in thousandths, of which only whole percents count.</summary>
    public static bool IsDoubled(int chance) => chance > 0 && Rng.Range(0, 100) < chance / 10;

    /// <summary>A plain loop, as every field asks in every frame.</summary>
    private static int Of(SkillFeature feature)
    {
        foreach (var addition in FamilyInfoMgr.Instance.mMateAdditions)
            if (addition.feature == feature)
                return addition.acce_Num;
        return 0;
    }

    private static int Of(JueseEnum role) => MoneyTreeManager.Instance?.GetCurMate((int)role)?.percentMax ?? 0;
}
