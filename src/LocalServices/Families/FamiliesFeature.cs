namespace Shopvane.LocalServices;

public sealed class FamiliesFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("family work|packet", "the neighbours do what is left of the day, or one of them gives a red packet", static words =>
        {
            if (words[0] == "packet")
                StandIns.Game.Families.Talk.HandOutPacket();
            else
                FamilyBook.Instance!.FinishDay();
        }),
    ];
}
