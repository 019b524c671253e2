namespace Shopvane;

/// <summary>A turntable: a model turns when it is dragged sideways, and a little further when it is let go.</summary>
public class QXItemModeMove : Component
{
    private const float StillSpeed = 0.01f;

    /// <summary>The rotation of a model that looks at the player.</summary>
    public static readonly Quaternion ToPlayer = Maths.FromEuler(new Vector3(0f, 180f, 0f));

    [Runtime] public SceneObject? m_TargetItem;

    /// <summary>How many degrees the model turns for each pixel.</summary>
    public float BaseDis = 0.5f;

    /// <summary>How much of the speed is left after each sixtieth of a second.</summary>
    public float m_fInertia = 0.9f;

    private DragSpeed drag;

    /// <summary>In pixels for each sixtieth of a second.</summary>
    private float m_fLastSpeed;
    private bool m_bMoving;
    private Tween? m_Rotation;

    /// <summary>Replaces whatever stands in a place with a model that looks at the player. Null when there is no such model.</summary>
    public static SceneObject? Place(SceneObject at, string? model)
    {
        while (at.Children.Count > 0)
            DestroyNow(at.Children[^1]);
        if (model is null || WQAssetManager.Load<SceneObject>(model) is not { } template)
            return null;
        var figure = UIHelper.AddChild(at, template);
        (figure.LocalPosition, figure.LocalRotation) = (Vector3.Zero, ToPlayer);
        return figure;
    }

    /// <summary>Turns the model to a rotation within some seconds.</summary>
    public void RotateTo(Quaternion quat, float time)
    {
        m_bMoving = false;
        m_Rotation?.Kill();
        if (m_TargetItem.Alive() is not { } figure)
            return;
        var from = figure.LocalRotation;
        m_Rotation = Tween.Value(static () => 0f, share => figure.LocalRotation = Quaternion.Slerp(from, quat, share), 1f, time, figure).InRealTime();
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        m_Rotation?.Kill();
        m_bMoving = !pressed;
        if (pressed)
            drag.Begin();
        else
            m_fLastSpeed = drag.End().X / 60f;
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        drag.Add(new Vector3(delta, 0f));
        Turn(delta.X);
    }

    public override void Update()
    {
        for (var step = Clock.Sixtieths; step > 0 && m_bMoving; step--)
        {
            m_fLastSpeed *= m_fInertia;
            m_bMoving = MathF.Abs(m_fLastSpeed) >= StillSpeed;
            Turn(m_fLastSpeed);
        }
    }

    private void Turn(float pixels)
    {
        if (m_TargetItem.Alive() is { } figure)
            figure.LocalEuler -= new Vector3(0f, pixels * BaseDis, 0f);
    }
}
