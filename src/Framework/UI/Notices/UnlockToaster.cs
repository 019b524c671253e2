namespace Shopvane;

/// <summary>Tells which praise level opens something, with the level's badge.</summary>
public class UnlockToaster : DescriptionToaster
{
    private const int LevelsInBadge = 5;
    private static readonly string[] Badges = ["hongxin", "zuanshi", "yinguang", "huangguan"];

    public Label? lvText;
    public Sprite? levelSp;

    public static UnlockToaster? Instance { get; private set; }

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }

    /// <summary>Five levels share a badge; its number is the one that the HUD shows. Levels beyond the last badge change nothing.</summary>
    public void SetLv(int level)
    {
        var badge = Math.Max(0, level - 1) / LevelsInBadge;
        if (badge >= Badges.Length)
            return;
        lvText.Write($"{level}");
        levelSp.SetSpriteToFit(Badges[badge]);
    }
}
