namespace Shopvane;

/// <summary>Keeps a piece of the interface over an object in the world: larger when the object is nearer, and destroyed together with it.</summary>
public class WQUIFollowTarget : Component
{
    private const float PerspectiveCameraScalar = 2150f;

    /// <summary>The margin at each side, the room of the HUD's counters at the top, and that of its round buttons in the lower corners.</summary>
    private const float Margin = 8f, HudCounters = 70f, HudCorner = 112f;

    /// <summary>The least distance between the tail and the frame's corner.</summary>
    private const float Corner = 30f;

    /// <summary>The share of the remaining way in each second.</summary>
    private const float PanSpeed = 9f, GrowSpeed = 8f;

    private static Camera? _UICamera;

    /// <summary>The offset from the target. If the target has a box collider, it is measured in sizes of that box.</summary>
    public Vector3 Offset;

    /// <summary>Extra height, in the world and again in the interface.</summary>
    public float UIOffset;

    public float MinScale = 0.5f;
    public float MaxScale = 3f;
    public bool ApplyTargetColliderCenterOffset = true;

    /// <summary>Whether elements that are lower on the screen are drawn in front.</summary>
    public bool DepthSort;

    public float DepthSortZ = 1f;
    public Vector3 worldOffset;

    /// <summary>Whether its box stays below the HUD's counters, as long as its target can be seen there.</summary>
    public bool StaysBelowCounters;

    /// <summary>Whether its box stays on the screen wherever the target is, because the player must be able to reach it.</summary>
    public bool StaysInView;

    /// <summary>Keeps pointing at the target while the rest moves a little aside.</summary>
    public SceneObject? tail;

    /// <summary>All that can be seen, if that may be smaller than what takes a click.</summary>
    public SceneObject? picture;

    private readonly List<(ParticleSystem System, Vector2 Size)> _particleSystems = [];
    private SceneObject? _target;
    private float _share = 1f, _pictureShare = 1f;
    private Vector3 _scaledOffset;

    /// <summary>The size as a share of the usual one. The element grows and shrinks smoothly.</summary>
    [Runtime] public float Share { get; set; } = 1f;

    /// <summary>The same for the picture alone. Null if it has the size of the whole element.</summary>
    [Runtime] public float? PictureShare { get; set; }

    /// <summary>Setting it to null destroys the element.</summary>
    public SceneObject? Target
    {
        get => _target;
        set
        {
            _target = value;
            if (value == null)
                Destroy(Owner);
            else
                _scaledOffset = OffsetFor(value);
        }
    }

    /// <summary>Converts a point of the world to a point of the interface.</summary>
    public static Vector3 WorldToUITransform(Vector3 worldCoord)
    {
        if (_UICamera == null)
            _UICamera = Camera.Showing("UI");
        return _UICamera == null || Camera.Main is not { } main ? worldCoord : _UICamera.ViewportToWorld(main.WorldToViewport(worldCoord)) with { Z = 1f };
    }

    public override void Start()
    {
        if (_target == null)
        {
            Destroy(Owner);
            return;
        }
        _UICamera = Camera.Showing(Owner.Layer);
        Owner.SetParent(_UICamera?.Owner);
        foreach (var system in Owner.GetAllInChildren<ParticleSystem>(includeInactive: true))
            _particleSystems.Add((system, system.size));
    }

    public override void LateUpdate()
    {
        if (_target == null)
        {
            Destroy(Owner);
            return;
        }
        if (Camera.Main is not { } main || _UICamera is not { } ui)
            return;
        var point = _target.Position + _scaledOffset + new Vector3(0f, 2.5f * UIOffset, 0f) + worldOffset;
        var place = ui.ViewportToWorld(main.WorldToViewport(point));
        place.Z = DepthSort ? place.Y * 0.1f + DepthSortZ : DepthSortZ;
        var scale = ScaleOf(main);
        _share = Grown(_share, Share);
        Resize(Maths.Clamp(scale, MinScale, MaxScale) * _share);
        ResizePicture();
        Owner.Position = place;
        Owner.LocalPosition += new Vector3(0f, scale * UIOffset, 0f);
        if ((StaysInView || StaysBelowCounters) && Get<BoxCollider>() is { } box)
            ComeIntoView(HiddenBy(new Bounds(box.center, box.size)));
    }

    /// <summary>Moves the camera a little, so that what is hidden comes into view.</summary>
    /// <param name="hidden">What <see cref="HiddenBy"/> returns.</param>
    public static void PanTowards(Vector2 hidden) =>
        WQRtsCameraController.Instance.Alive()?.Pan(hidden * Maths.PartGone(PanSpeed, Clock.Delta) * Screen.PixelsPerUnit);

    /// <summary>How far the element is off the screen or behind the HUD, in UI units.</summary>
    /// <param name="body">The element's box, relative to its position.</param>
    public Vector2 HiddenBy(Bounds body)
    {
        var room = (new Vector3(Screen.Width, Screen.Height, 0f) / Screen.PixelsPerUnit - body.Size) / 2f;
        var place = Owner.LocalPosition + body.Center;
        var sides = room.X - (place.Y < HudCorner - room.Y ? HudCorner : Margin);
        return new Vector2(place.X - Maths.Clamp(place.X, -sides, sides), place.Y - Maths.Clamp(place.Y, -room.Y, room.Y - HudCounters));
    }

    private void ComeIntoView(Vector2 hidden)
    {
        if (tail != null)
            tail.LocalPosition = tail.LocalPosition with { X = Aside(hidden.X) };
        if (hidden == Vector2.Zero)
            return;
        if (StaysInView)
            // Any farther from its target, it would be beside that or cover it, so the camera moves instead.
            PanTowards(hidden - new Vector2(Aside(hidden.X), 0f));
        else
            hidden = new Vector2(0f, Maths.Clamp(hidden.Y, 0f, MathF.Max(0f, (Owner.Position.Y - WorldToUITransform(_target!.Position).Y) / UIRoot.Unit)));
        Owner.LocalPosition -= new Vector3(hidden, 0f);
    }

    /// <summary>The part of a sideways move that the tail allows.</summary>
    private float Aside(float way)
    {
        var reach = tail == null ? 0f : Get<BoxCollider>()!.size.X / 2f - Corner;
        return Maths.Clamp(way, -reach, reach);
    }

    private Vector3 OffsetFor(SceneObject target)
    {
        if (target.Get<WQUIFollowTargetUIOverride>() is { } own)
            return new Vector3(own.X, own.Y, 0f);
        if (target.Get<BoxCollider>() is not { } box || box.WorldBounds.Size is var size && size == Vector3.Zero)
            return Offset;
        return Offset * size + (ApplyTargetColliderCenterOffset ? box.center : Vector3.Zero);
    }

    private static float ScaleOf(Camera main)
    {
        if (main.orthographic)
            return main.size == 0f ? 100f : 100f / main.size;
        // The distance to the ground along the view.
        var distance = main.Owner.Position.Y / MathF.Max(0.01f, -main.Owner.Forward.Y);
        return PerspectiveCameraScalar / MathF.Max(1f, distance);
    }

    private static float Grown(float share, float goal) =>
        MathF.Abs(goal - share) < 0.01f ? goal : share + (goal - share) * Maths.PartGone(GrowSpeed, Clock.Delta);

    private void ResizePicture()
    {
        _pictureShare = Grown(_pictureShare, PictureShare ?? Share);
        if (picture != null && picture.LocalScale.X != _pictureShare / _share)
            picture.LocalScale = new Vector3(_pictureShare / _share);
    }

    private void Resize(float scale)
    {
        if (Owner.LocalScale.X == scale)
            return;
        Owner.LocalScale = new Vector3(scale);
        foreach (var (system, size) in _particleSystems)
            if (system != null)
                system.size = size * scale;
    }
}
