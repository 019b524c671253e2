using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>A red packet of the family, and who took of it.</summary>
public sealed class FamilyRedPackResponse : Response
{
    public override void Deserialize(DataStream reader) => FamilyChatScript.Show(FamilyRedPack.Read(reader));
}
