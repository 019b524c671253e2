namespace Shopvane;

/// <summary>A bar over an object in the world. It fills up in a given time, calls back, and disappears.</summary>
public class WQProgressBar : Component
{
    private Slider _slider = null!;
    private float _totalTime, _invTotalTime, _currentTime;
    private Action? _callback;

    public static void Create(SceneObject followGO, float time, Action callback)
    {
        if (WQAssetManager.Load<SceneObject>("ui/notices/ProgressBar") is { } template)
            WQUIManager.Instance?.CreateUIElement<WQProgressBar>(template)?.Setup(followGO, time, callback);
    }

    public override void Awake() => _slider = Get<Slider>()!;

    public void Setup(SceneObject followGO, float time, Action callback)
    {
        (_currentTime, _totalTime, _invTotalTime) = (0f, time, 1f / time);
        _slider.Value = 0f;
        _callback = callback;
        Get<WQUIFollowTarget>()!.Target = followGO;
    }

    public override void Update()
    {
        if (_currentTime < _totalTime)
        {
            _currentTime += Clock.Delta;
            _slider.Value = _currentTime * _invTotalTime;
            return;
        }
        // Destroyed first, so that the bar disappears even if the callback fails.
        Destroy(Owner);
        Enabled = false;
        _callback?.Invoke();
    }
}
