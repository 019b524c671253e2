namespace Shopvane;

/// <summary>A banner to choose.</summary>
public sealed class AllianceV2FlagCard : Component
{
    public AllianceBanner Banner;
    public SceneObject Chosen;

    private AllianceV2EditPanel panel;
    private int number;

    public void Setup(AllianceV2EditPanel owner, int banner, bool isChosen)
    {
        (panel, number) = (owner, banner);
        Banner.Show(AllianceBanner.NameOf(banner));
        Chosen.Active = isChosen;
    }

    [Callable]
    public void OnChoose() => panel.ChooseBanner(number);
}
