namespace Shopvane;

/// <summary>Somebody says something in passing: a notice with their face, which covers nothing and needs no tap.</summary>
public class RemarkAction(WQProtoAction data) : InstantAction(data)
{
    private const float Seconds = 7f;

    protected override void Perform() => ToasterHelper.ShowInfoToaster(
        Label.Localise(Data.param1 ?? ""), Seconds, customIcon: WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(Data.param2)?.icon ?? "");
}
