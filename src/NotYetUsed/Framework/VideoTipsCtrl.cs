namespace Shopvane;

/// <summary>Shows its objects in the overseas edition only.</summary>
public sealed class VideoTipsCtrl : Component
{
    public SceneObject[]? GoogleObj;

    public override void OnEnable() => setGoogleObjVisual(GoogleSymble.isGoogle);

    public void setGoogleObjVisual(bool visual)
    {
        foreach (var shown in GoogleObj ?? [])
            shown.Active = visual;
    }
}
