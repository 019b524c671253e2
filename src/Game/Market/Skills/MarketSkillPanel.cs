using System.Globalization;

namespace Shopvane;

/// <summary>The window of the market's four skills. Beside them stands the player's figure, which can be turned around.</summary>
public class MarketSkillPanel : Component
{
    /// <summary>The first day of each sign of the zodiac, as month and day. The first days of January count as month 13.</summary>
    private static readonly int[] atomBound = [120, 219, 321, 420, 521, 622, 723, 823, 923, 1024, 1123, 1222];

    private static readonly string[] atomsKey =
        ["Aquarius", "Pisces", "Aries", "Taurus", "Gemini", "Cancer", "Leo", "Virgo", "Libra", "Scorpio", "Sagittarius", "Capricorn"];

    /// <summary>Holds the rows; its first child is their template.</summary>
    public Grid SkillItemContainer;

    public SceneObject PlayerParent;
    public QXItemModeMove _qxItemModeMove;

    /// <summary>The player's age and sign of the zodiac; hidden while the birthday is unknown.</summary>
    public SceneObject birthdayLine;

    public Label label_userName, playerAgeLable, playerconstellationLable;

    public override void Awake()
    {
        SkillItemContainer.Fill<MarketSkillItem, MarketSkill>(MarketSkillManager.Instance!.marketSkills, static (row, skill) => row.SetUp(skill));
        CreatPlayerDisplay();
        InitPlayerInfomation();
    }

    public void InitPlayerInfomation()
    {
        label_userName.Text = GameRegister.getPlayerName();
        birthdayLine.Active = GameRegister.IsBirthdayKnown;
        var birthday = GameRegister.PlayerBirthday.Split('-').Select(static part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        // The valley counts years of life, so a player who was born this year is 1.
        playerAgeLable.Text = $"{Clock.LocalNow.Year - birthday[0] + 1}";
        playerconstellationLable.Text = GetConstellByBirthday(birthday[1], birthday[2]);
    }

    public static string GetConstellByBirthday(int month, int day)
    {
        if (month == 1 && day < 20)
            month = 13;
        return GameText.Of(atomsKey[Array.FindLastIndex(atomBound, bound => bound <= month * 100 + day)]);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void CreatPlayerDisplay()
    {
        var player = QXItemModeMove.Place(PlayerParent, "prefabs/characters/Player");
        _qxItemModeMove.m_TargetItem = player;
    }
}
