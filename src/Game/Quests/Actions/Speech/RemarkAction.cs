namespace Shopvane;

/// <summary>Somebody says something in passing: a notice with their face, which covers nothing and needs no tap.</summary>
public class RemarkAction(WQProtoAction data) : InstantAction(data)
{
    private const float Seconds = 7f;

    /// <param name="line">The key of the text, with its package.</param>
    /// <param name="hero">The id of whoever speaks.</param>
    public static WQToaster? Say(string line, string? hero) =>
        ToasterHelper.ShowInfoToaster(Label.Localise(line), Seconds, customIcon: WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(hero)?.icon ?? "");

    protected override void Perform()
    {
        if (Sequence.IsLeft)
            TryLater();
        else
            Say(Data.param1 ?? "", Data.param2);
    }
}
