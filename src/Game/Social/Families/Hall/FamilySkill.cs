namespace QXFamily;

/// <summary>A level of a skill: it makes something faster once the family has reached that level.</summary>
public class FamilySkill : Component
{
    private static readonly Color Saving = Color.Parse("#3E8E2F"), Later = Color.Parse("#7A5A3A");

    public int level;
    public SkillFeature feature;

    /// <summary>How much more time this level saves, in thousandths. Lower levels of the same skill count as well.</summary>
    public int Accer_or_Add_value;

    public Sprite card, icon;
    public Label saves;
    public SceneObject skillClose;

    public void SetUp(int curLevel)
    {
        var isOpen = curLevel >= level;
        card.SpriteName = isOpen ? "card" : "card-locked";
        icon.gray = !isOpen;
        skillClose.Active = !isOpen;
        saves.Text = isOpen ? $"−{Accer_or_Add_value / 10}%" : GameText.Of("VLevel", level);
        saves.color = isOpen ? Saving : Later;
    }
}
