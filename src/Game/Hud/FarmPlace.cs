namespace Shopvane;

/// <summary>An entry that leads to something on the farm: the view goes there, also from the market, and an arrow shows it.</summary>
public class FarmPlace(int order, string name, string sign, string text, string thing) : HudEntry(HudGroup.Places, order, name, sign, text)
{
    public override SceneObject? Open()
    {
        QuestHelp.LeadTo(() => SceneObject.FindActive(thing));
        return null;
    }
}
