using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Shows its object only after a touch on a button, as a menu does. While folded away, the object stays active and can be
/// found, but neither seen nor touched. Only one is open at a time, and a touch beside it closes it.
/// </summary>
public class Fold : Component
{
    private const float Seconds = 0.15f;

    private static readonly PerRun<Fold?> Opened = new(static () => null);

    /// <summary>The button that unfolds it. A touch on it doesn't count as one beside the fold.</summary>
    public SceneObject button = null!;

    /// <summary>The panel that hides the object while it is folded away.</summary>
    public Panel panel = null!;

    /// <summary>Raised when it has opened (true) or closed (false).</summary>
    public event Action<bool>? Changed;

    public bool IsOpen => ReferenceEquals(Opened.Value, this);

    /// <summary>The fold that is open, if any.</summary>
    public static Fold? Current => Opened.Value is { Gone: false } open ? open : null;

    /// <summary>What has to be touched first to reach an object: the object itself, unless it is folded away.</summary>
    public static SceneObject WayTo(SceneObject o)
    {
        for (var parent = o; parent is not null; parent = parent.Parent)
            if (parent.Get<Fold>() is { IsOpen: false } closed)
                return closed.button;
        return o;
    }

    public override void Attached() => panel.alpha = 0f;

    public override void OnDisable() => Close();

    public override void Update()
    {
        if (IsOpen && Pointer.WentDown && !Pointer.IsLeftOver && !IsTouched())
            Close();
    }

    public void Toggle()
    {
        Button.Clicked?.Renew();
        if (IsOpen)
            Close();
        else
            Open();
    }

    public void Open()
    {
        Current?.Close();
        Opened.Value = this;
        Pointer.NoteChange();
        panel.alpha = 1f;
        Owner.LocalScale = new Vector3(0.3f, 0.3f, 1f);
        Tween.Scale(Owner, Vector3.One, Seconds).InRealTime();
        Changed?.Invoke(true);
    }

    [Callable]
    public void Close()
    {
        if (!IsOpen)
            return;
        Opened.Value = null;
        Pointer.NoteChange();
        panel.alpha = 0f;
        Changed?.Invoke(false);
    }

    private bool IsTouched() => Pointer.Touched is { } touched && (touched.IsPartOf(Owner) || touched.IsPartOf(button));
}
