namespace Shopvane;

/// <summary>Shows a character by the name of its template, and plays its clips.</summary>
public class WQAnimatedVisual : Component
{
    /// <summary>A time so early in a clip that the figure has its pose but has hardly moved.</summary>
    private const float FrozenAt = 1f / 30f;

    private SceneObject? _characterObject;
    private Animation? _animation;

    public Vector3 scale
    {
        get => _characterObject.Alive()?.LocalScale ?? Vector3.One;
        set => _characterObject.Alive()?.LocalScale = value;
    }

    public SceneObject? GetCharacterObject() => _characterObject;

    /// <summary>Shows a character in place of the last one.</summary>
    public void SetVisual(string visualName)
    {
        if (_characterObject != null)
            Destroy(_characterObject);
        _characterObject = WQAssetManager.Load<SceneObject>(visualName) is { } template ? UIHelper.AddChild(Owner, template) : null;
        _characterObject.Alive()?.LocalPosition = Vector3.Zero;
        _animation = _characterObject.Alive()?.Get<Animation>();
        _animation.Alive()?.wrapMode = ClipWrap.Loop;
    }

    public bool HasAnimation(string animationName) => _animation.Alive()?[animationName] is not null;

    /// <param name="frozen">Whether to show only the clip's first pose.</param>
    public void PlayAnimation(string animationName, bool frozen)
    {
        if (!HasAnimation(animationName) || _animation!.IsPlaying(animationName))
            return;
        if (!frozen)
        {
            _animation.CrossFade(animationName);
            return;
        }
        _animation.Play(animationName);
        _animation[animationName]!.Time = FrozenAt;
        _animation.Sample();
        _animation.Stop();
    }
}
