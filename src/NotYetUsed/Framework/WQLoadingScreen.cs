/*
 * Draws its picture, if it has one, in each OnGui pass, and destroys its object in the first pass
 * that finds no scene loading.
 */
namespace Shopvane;

/// <summary>Covers the screen with a picture until all scenes are loaded.</summary>
public sealed class WQLoadingScreen : Component
{
    private const int Behind = 10;

    public Texture? LoadingScreen;

    private bool loading = true;

    public override void OnGui(Gui gui)
    {
        if (!loading)
            return;
        gui.Depth = Behind;
        if (LoadingScreen != null)
            gui.Picture(LoadingScreen, new Rect(0f, 0f, Screen.UnitWidth, Screen.UnitHeight));
        if (Scenes.IsLoading)
            return;
        // Keeps a further pass from drawing or destroying again.
        loading = false;
        Destroy(Owner);
    }
}
