namespace Shopvane;

/// <summary>What a market skill makes better.</summary>
public enum SkillEffectType
{
    /// <summary>Orders arrive sooner.</summary>
    JinhuoShijian = 0,

    /// <summary>The till is faster.</summary>
    JiezhangShijian = 1,

    /// <summary>Rush hours last longer.</summary>
    Shuangshiyishijian = 2,

    /// <summary>Orders bring more.</summary>
    JinhuoShuliang = 3,
}
