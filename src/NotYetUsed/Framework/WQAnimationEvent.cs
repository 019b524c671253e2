namespace Shopvane;

/// <summary>Tells when the animation beside it has ended.</summary>
public class WQAnimationEvent : Component
{
    /// <summary>Gets the name of the animation's main clip.</summary>
    public Action<string>? Delegate;

    private bool _isPlaying;
    private string _animationName = "";

    public override void Update()
    {
        if (Get<Animation>() is not { } player || player.IsPlaying() == _isPlaying)
            return;
        _isPlaying = !_isPlaying;
        if (_isPlaying)
            _animationName = player.clip.Alive()?.Name ?? "";
        else
            Delegate?.Invoke(_animationName);
    }
}
