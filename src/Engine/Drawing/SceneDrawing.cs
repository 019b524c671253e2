using System.Numerics;
using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>Walks the active objects once a frame and lets every renderer write into the draw list, for each camera that sees it.</summary>
public static class SceneDrawing
{
    // A sort key has 44 bits: camera 4, height 2, distance 26, depth 12. The order in the tree settles the rest.
    private const int DepthBits = 12, DistanceBits = 26;

    /// <summary>There are three heights: the ground, what stands on it, and what floats above.</summary>
    private const int HeightBits = 2;

    private const float HeightShare = 1f / 4000f;

    /// <summary>The look that groups and marks give to everything below them. Looks with the same number share their light and clip.</summary>
    private readonly record struct Look(
        int Number, float Alpha, ColorEffect Effect, Rect? Clip, Matrix4x4 ClipSpace, Vector3? Foot, Vector3? Float, Color Shade);

    /// <summary>A camera as it stands in this frame.</summary>
    private readonly record struct Eye(Camera Camera, Matrix4x4 View, Quaternion Turn, ulong Mask, Vector3 Place, Vector3 Forward)
    {
        public readonly bool IsFlat = Camera.orthographic;

        /// <summary>
        /// The daylight, rounded to steps that a screen can show. That way unmoving things can be repeated for many frames while the day passes.
        /// </summary>
        public readonly Color Shade = new(Step(Camera.shade.R), Step(Camera.shade.G), Step(Camera.shade.B), Step(Camera.shade.A));

        /// <summary>How many steps of the sort key one unit has: thousandths of a UI unit in flat scenes, thousandths of a world unit in others.</summary>
        public readonly float Steps = Camera.orthographic ? 360_000f / Camera.size : 1000f;

        public float Distance(Vector3 point) => Vector3.Dot(point - Place, Forward);

        private static float Step(float part) => MathF.Round(part * 255f) / 255f;
    }

    private static readonly PerRun<DrawList> Current = new(() => new DrawList());
    private static readonly List<Eye> Cameras = [];

    /// <summary>While no camera moves, a thing that lay beside the screen is only looked at again after this many frames.</summary>
    private const int AsideFrames = 8;

    private static int looks;

    /// <summary>The look and camera for which the list is set up.</summary>
    private static (int Look, int Camera) shown;

    private static Matrix4x4 lastViews;
    private static bool isStill;

    /// <summary>What the latest frame showed.</summary>
    public static DrawList List => Current.Value;

    internal static void Run()
    {
        Write();
        while (SharedPages.MakeRoom())
            Write();
        Gui.DrawAll(List);
        List.End(Cameras.Count > 0 ? Cameras[0].Camera.background * Cameras[0].Camera.shade : Color.Black);
    }

    private static void Write()
    {
        List.Begin();
        Cameras.Clear();
        foreach (var camera in Camera.All)
        {
            if (Cameras.Count == 16)
                break;
            Cameras.Add(new Eye(camera, camera.ViewProjection, camera.Owner.Rotation, camera.Mask, camera.Owner.Position, camera.Owner.Forward));
        }
        // A checksum over all cameras, which changes as soon as one of them moves.
        var views = default(Matrix4x4);
        foreach (var eye in Cameras)
            views = views * 3f + eye.View;
        isStill = views == lastViews;
        lastViews = views;
        (looks, shown) = (1, default);
        var look = new Look(looks, 1f, ColorEffect.None, null, Matrix4x4.Identity, null, null, Color.White);
        foreach (var root in World.Roots)
            if (root.ActiveInHierarchy)
                Visit(root, Matrix4x4.Identity, look);
    }

    private static void Visit(SceneObject o, in Matrix4x4 parent, in Look above)
    {
        var matrix = o.MatrixIn(parent);
        foreach (var c in o.AllComponents)
            if (c.Kind.ChangesLook)
            {
                ShowChanged(o, c, matrix, above);
                return;
            }
        Show(o, matrix, above);
    }

    private static void ShowChanged(SceneObject o, Component first, in Matrix4x4 matrix, in Look above)
    {
        var look = Changed(o, matrix, above);
        if (look.Alpha <= 0f)
            return;
        if (first is Stands stands && above.Foot is null)
            ShowStanding(stands, matrix, look);
        else
            Show(o, matrix, look);
    }

    private static void ShowStanding(Stands thing, in Matrix4x4 matrix, in Look look)
    {
        if (isStill && Clock.Frame < thing.Aside.Until && thing.Aside.Place == matrix)
            return;
        var (shown, beside) = (List.QuadCount, List.BesideCount);
        Show(thing.Owner, matrix, look);
        thing.Aside = List.QuadCount == shown && List.BesideCount > beside ? (matrix, Clock.Frame + AsideFrames) : default;
    }

    private static Look Changed(SceneObject o, in Matrix4x4 matrix, Look look)
    {
        foreach (var c in o.AllComponents)
        {
            if (c is DrawGroup { Enabled: true } group)
                look = Grouped(group, matrix, look);
            else if (c is Stands { Enabled: true } stands && look.Foot is null)
                look = look with { Foot = Vector3.Transform(new Vector3(0f, stands.foot, 0f), matrix) };
            else if (c is Floats { Enabled: true } && look.Float is null)
                look = look with { Number = ++looks, Float = matrix.Translation };
        }
        return look;
    }

    private static void Show(SceneObject o, in Matrix4x4 matrix, in Look look)
    {
        foreach (var c in o.AllComponents)
            if (c.Kind.IsRenderer && c is Renderer { Enabled: true, IsDoomed: false } renderer)
                Draw(renderer, matrix, look);
        foreach (var child in o.AllChildren)
            if (child.ActiveInHierarchy)
                Visit(child, matrix, look);
    }

    private static Look Grouped(DrawGroup group, in Matrix4x4 matrix, Look look)
    {
        look = look with { Number = ++looks, Alpha = look.Alpha * group.GroupAlpha, Effect = look.Effect.With(group.Effect), Shade = look.Shade * group.Shade };
        if (group.Clip is not { } clip)
            return look;
        // Converts an inner clip to the space of the outer one, so that one rectangle can stand for both.
        if (look.Clip is { } outer && Matrix4x4.Invert(look.ClipSpace, out var back))
        {
            var toOuter = matrix * back;
            var a = Vector2.Transform(new Vector2(clip.X, clip.Y), toOuter);
            var b = Vector2.Transform(new Vector2(clip.MaxX, clip.MaxY), toOuter);
            var inner = new Rect(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Abs(a.X - b.X), MathF.Abs(a.Y - b.Y));
            return look with { Clip = outer.Intersect(inner) };
        }
        return look with { Clip = clip, ClipSpace = matrix };
    }

    private static void Draw(Renderer renderer, in Matrix4x4 matrix, in Look look)
    {
        var layer = renderer.Owner.Layer.Mask;
        for (var i = 0; i < Cameras.Count; i++)
        {
            ref readonly var eye = ref CollectionsMarshal.AsSpan(Cameras)[i];
            if ((eye.Mask & layer) == 0)
                continue;
            if (renderer.material is not null || shown != (look.Number, i))
                Surround(renderer.material, i, eye, look);
            List.BeginItem(Key(i, eye, matrix.Translation, renderer.depth + (renderer.material?.Order ?? 0), look), matrix);
            try
            {
                renderer.Draw(List);
            }
            catch (Exception e)
            {
                Log.Exception(e, renderer.ToString());
                renderer.Enabled = false;
            }
            List.EndItem();
        }
    }

    private static void Surround(Material? material, int camera, in Eye eye, in Look look)
    {
        (Vector2, Vector2)? clip = null;
        if (look.Clip is { } area)
        {
            var clipToScreen = look.ClipSpace * eye.View;
            var a = Vector2.Transform(new Vector2(area.X, area.Y), clipToScreen);
            var b = Vector2.Transform(new Vector2(area.MaxX, area.MaxY), clipToScreen);
            clip = (Vector2.Min(a, b), Vector2.Max(a, b));
        }
        var effect = look.Effect.With(eye.Camera.effect);
        var tint = look.Float is not null || material is { Shines: true } ? Color.White : eye.Shade * look.Shade;
        if (material is not null)
            (effect, tint) = (effect.With(material.Effect), tint * material.Tint);
        List.Surround(eye.View, eye.Turn, tint.WithAlpha(tint.A * look.Alpha), effect, clip);
        shown = material is null ? (look.Number, camera) : default;
    }

    private static ulong Key(int cameraIndex, in Eye eye, Vector3 place, int depth, in Look look)
    {
        // The farthest is drawn first; in a flat scene, the standing thing that is highest on the
        // screen. The ground under a perspective camera is sorted by depth alone.
        var distance = eye.IsFlat ? eye.Distance(place) : 0f;
        // Of two floating things at the same distance, the lower one covers the other.
        if (look.Float is { } at)
            distance = eye.Distance(at) + (eye.IsFlat ? (at.Y - eye.Place.Y) * HeightShare : 0f);
        else if (look.Foot is { } foot)
            distance = eye.IsFlat ? foot.Y - eye.Place.Y : eye.Distance(foot);
        const long middle = 1L << DistanceBits - 1;
        var nearness = (ulong)Math.Clamp(middle - (long)(distance * eye.Steps), 0L, 2 * middle - 1);
        var level = (ulong)Math.Clamp(depth + (1 << DepthBits - 1), 0, (1 << DepthBits) - 1);
        var height = look.Float is not null ? 2u : look.Foot is null ? 0u : 1u;
        return (((ulong)cameraIndex << HeightBits | height) << DistanceBits | nearness) << DepthBits | level;
    }
}
