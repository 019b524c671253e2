namespace Shopvane;

/// <summary>An entry that leads to something on the farm: the view goes there, also from the market, and an arrow shows it.</summary>
public class FarmPlace(int order, string name, string sign, string text, string thing) : HudEntry(HudGroup.Places, order, name, sign, text)
{
    public override SceneObject? Open()
    {
        // Signs and windows may bear the same name.
        QuestHelp.LeadTo(() => SceneObject.FindAllActive(thing).FirstOrDefault(static found => found.Layer == "Entities"));
        return null;
    }
}
