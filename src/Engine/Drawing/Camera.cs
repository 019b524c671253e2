using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Shows the layers of its mask. It looks along its object's forward; cameras draw in the order of their depth.</summary>
public class Camera : Component
{
    private static readonly PerRun<List<Camera>> Shown = new(() => []);

    /// <summary>Layers by name; empty shows the camera object's own layer.</summary>
    [Authored]
    public string[] layers = [];

    [Authored]
    public float depth;

    public bool orthographic = true;

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float size = 1f;

    /// <summary>The vertical angle of a perspective camera, in degrees.</summary>
    public float fieldOfView = 30f;

    public float far = 5000f;

    /// <summary>Also shows what is behind the camera: parts of an interface stand on both sides of it.</summary>
    public bool bothSides;

    /// <summary>Whether touches find colliders on this camera's layers.</summary>
    public bool takesTouches = true;

    /// <summary>The colour that the screen is cleared to, if this is the first camera.</summary>
    public Color background = Color.Black;

    /// <summary>The daylight. It is multiplied with everything that the camera shows, except what glows by itself or floats.</summary>
    public Color shade = Color.White;

    /// <summary>A colour effect, such as gray or sepia, on everything that the camera shows.</summary>
    [Runtime]
    public ColorEffect effect = ColorEffect.None;

    private ulong mask;

    /// <summary>The first enabled camera that shows the world, not the interface.</summary>
    public static Camera? Main => Shown.Value.Find(static c => !c.bothSides);

    /// <summary>All enabled cameras, in drawing order.</summary>
    internal static List<Camera> All => Shown.Value;

    public ulong Mask
    {
        get => mask != 0 ? mask : Owner.Layer.Mask;
        set => mask = value;
    }

    /// <summary>Transforms from the world to screen coordinates from -1 to 1; Z is the distance.</summary>
    public Matrix4x4 ViewProjection
    {
        get
        {
            var rotation = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Owner.Rotation));
            var view = Matrix4x4.CreateTranslation(-Owner.Position) * rotation;
            var projection = Matrix4x4.Identity;
            if (orthographic)
            {
                projection.M11 = 1f / (size * Screen.Aspect);
                projection.M22 = 1f / size;
                return view * projection;
            }
            var scale = 1f / MathF.Tan(fieldOfView * Maths.DegreesToRadians / 2f);
            projection.M11 = scale / Screen.Aspect;
            projection.M22 = scale;
            projection.M34 = 1f;
            projection.M44 = 0f;
            return view * projection;
        }
    }

    /// <summary>The first camera that shows a layer.</summary>
    public static Camera? Showing(Layer layer)
    {
        foreach (var camera in Shown.Value)
            if ((camera.Mask & layer.Mask) != 0)
                return camera;
        return null;
    }

    public override void Awake()
    {
        foreach (var layer in layers)
            mask |= ((Layer)layer).Mask;
    }

    public override void OnEnable()
    {
        var list = Shown.Value;
        var i = list.FindIndex(c => c.depth > depth);
        list.Insert(i < 0 ? list.Count : i, this);
    }

    public override void OnDisable() => Shown.Value.Remove(this);

    public void SetDepth(float value)
    {
        depth = value;
        if (Shown.Value.Remove(this))
            OnEnable();
    }

    /// <summary>0 to 1 from the lower left corner; Z is the distance along the view.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var v = Vector4.Transform(new Vector4(point, 1f), ViewProjection);
        var w = orthographic || v.W == 0f ? 1f : v.W;
        return new Vector3(v.X / w / 2f + 0.5f, v.Y / w / 2f + 0.5f, Distance(point));
    }

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(Screen.Width, Screen.Height, 1f);

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = orthographic ? size : point.Z * MathF.Tan(fieldOfView * Maths.DegreesToRadians / 2f);
        var local = new Vector3((point.X * 2f - 1f) * half * Screen.Aspect, (point.Y * 2f - 1f) * half, point.Z);
        return Owner.Position + Vector3.Transform(local, Owner.Rotation);
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(Screen.Width, Screen.Height, 1f));

    /// <param name="point">Pixels from the lower left corner.</param>
    public Ray ScreenToRay(Vector2 point)
    {
        var onScreen = new Vector3(point, 1f);
        if (orthographic)
            return new Ray(ScreenToWorld(onScreen with { Z = bothSides ? -far : 0f }), Owner.Forward);
        return new Ray(Owner.Position, Vector3.Normalize(ScreenToWorld(onScreen) - Owner.Position));
    }

    internal float Distance(Vector3 point) => Vector3.Dot(point - Owner.Position, Owner.Forward);
}
