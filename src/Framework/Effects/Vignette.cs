namespace Shopvane;

/// <summary>Darkens the edges of the screen behind a window.</summary>
public class Vignette : Component
{
    private const string Template = "effects/vignette";

    private SceneObject? _vignette;

    public static void PushState(SceneObject? dialog)
    {
        if (dialog != null)
            dialog.GetOrAdd<Vignette>().Show();
    }

    /// <summary>Lets the shade fade away. Its object is destroyed with the window.</summary>
    public static void PopState(SceneObject? dialog)
    {
        if (dialog != null)
            dialog.Get<Vignette>()?.Play("Vignette_Out");
    }

    private void Show()
    {
        if (_vignette == null && WQAssetManager.Load<SceneObject>(Template) is { } template)
            _vignette = UIHelper.AddChild(Owner, template);
        Play("Vignette_In");
    }

    private void Play(string clip) => _vignette.Alive()?.Get<Animation>()?.Play(clip);
}
