namespace Shopvane;

/// <summary>The speech bubble of somebody in a window. There is only one at a time.</summary>
public class SpeechBubble : Component
{
    private static SpeechBubble? _instance;

    public Label ContentLabel;

    [Runtime] public Vector3 Offset = new(0f, 0f, -100f);

    private SceneObject? _target;

    public string Content
    {
        set => ContentLabel.Text = value;
    }

    /// <param name="template">The look of the bubble.</param>
    /// <param name="target">The speaker. The bubble follows the target.</param>
    /// <param name="content">The words.</param>
    public static SpeechBubble? AttachSpeechBubble(SceneObject template, SceneObject target, string content)
    {
        RemoveSpeechBubble();
        _instance = WQUIManager.Instance?.CreateUIElement<SpeechBubble>(template);
        if (_instance == null)
            return null;
        (_instance._target, _instance.Content) = (target, content);
        return _instance;
    }

    public static void RemoveSpeechBubble()
    {
        if (_instance != null)
            Destroy(_instance.Owner);
        _instance = null;
    }

    public override void LateUpdate()
    {
        if (_target == null)
            return;
        Owner.Position = _target.Position;
        Owner.LocalPosition += Offset;
    }
}
