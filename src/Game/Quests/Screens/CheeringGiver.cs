namespace Shopvane;

/// <summary>Stands in for a quest's giver: a figure that waits, cheers, and has brought a present with fireworks.</summary>
public class CheeringGiver : Component
{
    private const float BoxSeconds = 0.5f;

    private static readonly string[] Acts = ["tb_nc_idle_1", "tb_nc_cheer"];

    public Figure figure;

    /// <summary>The present that the figure has brought.</summary>
    public SceneObject box;

    /// <summary>The fireworks, which go off when the present has landed.</summary>
    public SceneObject fireWorkEffect;

    public override void Start()
    {
        var size = box.LocalScale;
        box.LocalScale = Vector3.Zero;
        Tween.Scale(box, size, BoxSeconds).With(Ease.OutBack).After(BoxSeconds).InRealTime().Then(() => fireWorkEffect.Active = true);
        StartRoutine(PlayToboAnimationDelay());
    }

    private IEnumerator PlayToboAnimationDelay()
    {
        var act = new FigureAct();
        for (var i = 0; act.Play(figure.Owner, Acts[i]); i = (i + 1) % Acts.Length)
            while (!act.IsOver)
                yield return null;
    }
}
