namespace Shopvane;

/// <summary>Short texts that pop up over a point, drift away and fade, such as "+12". Each keeps clear of those already there.</summary>
public class WQFlyOffTextManager : Component
{
    private const int MostMoves = 21;

    /// <summary>A text counts as dark, and gets a white outline, if its red, green and blue add up to less than this.</summary>
    private const float DarkText = 1.5f;

    /// <summary>The template of a text. It has a label somewhere below it.</summary>
    public SceneObject? FlyOffTextPrefab;

    public float _height = 64f;

    /// <summary>The share of its time in which a text pops in.</summary>
    public float _fadeInPoint = 0.333f;

    /// <summary>The height at which the HUD's counters begin, as a share of the window from below.</summary>
    private const float BelowHud = 0.89f;

    /// <summary>How far outside the window a text still counts as seen, as a share of the window.</summary>
    private const float Beside = 0.1f;

    private readonly HashSet<Label> _labels = [];
    private Vector3 _localScale = Vector3.One;

    public static WQFlyOffTextManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(WQFlyOffTextManager))
            Instance = this;
    }

    /// <param name="text">The words to show.</param>
    /// <param name="position">Where the text appears, in the interface's world.</param>
    /// <param name="time">Seconds until the text is gone.</param>
    /// <param name="color">The colour of the letters.</param>
    /// <param name="isfall">Whether the text falls instead of rising.</param>
    /// <param name="isCorrectPos">Whether the text moves out of the way of others.</param>
    /// <param name="inMarketHud">Whether the text belongs to the market's HUD.</param>
    public SceneObject? SpawnText(
        string text, Vector3 position, float time, Color color, bool isfall = false, bool isCorrectPos = true, bool inMarketHud = false)
    {
        if (FlyOffTextPrefab == null || WQUIManager.Instance is not { } ui)
            return null;
        var made = ui.CreateFloating(FlyOffTextPrefab, inMarketHud);
        made.Position = position;
        made.LocalScale = Vector3.One;
        if (made.GetInChildren<Label>() is not { } label)
            return made;
        _localScale = label.Owner.LocalScale;
        (label.Text, label.color) = (text, color);
        if (color.R + color.G + color.B < DarkText)
            label.outline = Color.White;
        // A text about something out of sight isn't moved into the window.
        if (Camera.Showing(made.Layer) is { } camera && IsInSight(camera.WorldToViewport(position)))
        {
            if (!isfall)
                KeepBelowHud(made, camera);
            KeepBetweenEdges(made, label, camera);
        }
        if (isCorrectPos)
            CalculatePosition(label);
        _labels.Add(label);
        Animate(made, label, time, isfall ? -_height : _height);
        return made;
    }

    public void CalculatePosition(Label l)
    {
        for (var i = 0; i < MostMoves && Collides(l, out var move); i++)
            l.Owner.Parent!.LocalPosition += move;
    }

    /// <summary>Whether a text is in the way of another one that rises, and how far it has to move to be right below it.</summary>
    public bool Collides(Label l, out Vector3 newPos)
    {
        newPos = Vector3.Zero;
        GetWorldBounds(l, extra: false, out var ul, out var br);
        foreach (var other in _labels)
        {
            if (other == null)
                continue;
            GetWorldBounds(other, extra: true, out var otherUl, out var otherBr);
            if (br.X <= otherUl.X || ul.X >= otherBr.X || br.Y <= otherUl.Y || ul.Y >= otherBr.Y)
                continue;
            var below = l.Owner.Parent!.ToLocal(new Vector3((otherUl.X + otherBr.X) / 2f, otherUl.Y, otherBr.Z));
            newPos = below - new Vector3(0f, PrintedSize(l).Y * _localScale.Y * 0.5f, 0f);
            return true;
        }
        return false;
    }

    /// <summary>The box that a text fills at its full size.</summary>
    /// <param name="label">The label of the text.</param>
    /// <param name="extra">Whether the box includes the way that the text rises.</param>
    /// <param name="ul">The lower left corner, despite the name.</param>
    /// <param name="br">The upper right corner, despite the name.</param>
    public void GetWorldBounds(Label label, bool extra, out Vector3 ul, out Vector3 br)
    {
        var place = label.Owner.LocalPosition;
        var half = new Vector3(PrintedSize(label) * new Vector2(_localScale.X, _localScale.Y) / 2f, 0f);
        var parent = label.Owner.Parent!;
        ul = parent.ToWorld(place - half);
        br = parent.ToWorld(place + half + new Vector3(0f, extra ? _height : 0f, 0f));
    }

    /// <summary>Whether a place is in the window, or so close to it that part of a text there may be seen.</summary>
    private static bool IsInSight(Vector3 place) => place is { X: > -Beside and < 1f + Beside, Y: > -Beside and < 1f + Beside };

    /// <summary>Moves a rising text down, so that it ends below the HUD's counters.</summary>
    private void KeepBelowHud(SceneObject made, Camera camera)
    {
        var highest = camera.ViewportToWorld(new Vector3(0.5f, BelowHud, 0f)).Y - _height * made.WorldScale.Y;
        made.Position = made.Position with { Y = MathF.Min(made.Position.Y, highest) };
    }

    /// <summary>Moves a long text away from the window's side, so that all of it can be read.</summary>
    private void KeepBetweenEdges(SceneObject made, Label label, Camera camera)
    {
        // Half a letter's width stays free at the edge.
        var half = (PrintedSize(label).X + 1f) * _localScale.X * made.WorldScale.X / 2f;
        var (left, right) = (camera.ViewportToWorld(Vector3.Zero).X + half, camera.ViewportToWorld(Vector3.One).X - half);
        if (left < right)
            made.Position = made.Position with { X = Math.Clamp(made.Position.X, left, right) };
    }

    /// <summary>The size of the text in the label's own units, before its scale.</summary>
    private static Vector2 PrintedSize(Label label)
    {
        var scale = label.Owner.LocalScale;
        return label.PrintedSize / new Vector2(MathF.Max(1e-4f, MathF.Abs(scale.X)), MathF.Max(1e-4f, MathF.Abs(scale.Y)));
    }

    private void Animate(SceneObject made, Label label, float time, float way)
    {
        var popIn = time * _fadeInPoint;
        var away = time - popIn;
        var text = label.Owner;
        text.LocalScale = new Vector3(0.1f, 0.75f, 1f) * _localScale;
        label.Alpha = 0f;
        new Sequence(made)
            .Insert(0f, Tween.Scale(text, _localScale, popIn).With(Ease.OutBack))
            .Insert(0f, Tween.Alpha(label, 1f, popIn).With(Ease.InQuad))
            .Insert(popIn, Tween.Position(text, new Vector3(0f, way, text.LocalPosition.Z), away).With(Ease.Linear))
            .Insert(popIn, Tween.Alpha(label, 0f, away).With(Ease.InQuad))
            .Then(() =>
            {
                _labels.Remove(label);
                Destroy(made);
            });
    }
}
