namespace Shopvane;

/// <summary>Lets somebody on the farm stop when tapped, hop, wave if there is a clip for it, and maybe say something.</summary>
public class FigureTapReaction : TapReactionBehaviour
{
    private const float HopSeconds = 0.16f, HopHeight = 14f, StopSeconds = 1.6f;

    private const int Lines = 3;

    public string clip = "";

    /// <summary>How the keys of the figure's lines begin. While something is ripe on the player's own farm, every other line is about that.</summary>
    public string says = "";

    public WQTooltip? speech;

    private int line;

    public override bool existsEffect() => true;

    public override bool PlayEffect()
    {
        Get<Stroller>()?.Rest(StopSeconds);
        if (clip.Length > 0 && GetInChildren<Figure>()?.Animation is { } player)
        {
            player.CrossFade(clip);
            player.CrossFadeQueued("idle");
        }
        if (says.Length > 0)
            Speak();
        new Sequence(Owner)
            .Append(Tween.Y(Owner, HopHeight, HopSeconds).With(Ease.OutQuad))
            .Append(Tween.Y(Owner, 0f, HopSeconds).With(Ease.InQuad));
        return true;
    }

    private void Speak()
    {
        var isNews = line++ % 2 == 0
            && GetInChildren<Figure>() != null
            && !WQGameManager.VisitMode
            && SceneObject.FindAll<MillStage>().Exists(static stage => stage.Tap);
        WQTooltip.AddTooltip(Owner, speech, VLoc.T("Dialogs", isNews ? "HandTalk_Ripe" : $"{says}{line % Lines + 1}") ?? "");
    }
}
