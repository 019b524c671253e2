using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Says that the player has founded a family.</summary>
public sealed class FamilyCreationResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        var name = FamilyInfoMgr.Instance.mFamilyInfo.name;
        ToasterHelper.ShowInfoToaster(GameText.Of("family_founded", name));
    }
}
