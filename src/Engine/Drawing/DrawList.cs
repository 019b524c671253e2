using System.Numerics;
using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>
/// Everything that a frame shows, as quads in drawing order. Renderers write into it in their own space; the device sends it
/// as it is, and tests read it.
/// </summary>
public sealed partial class DrawList
{
    /// <summary>Anything nearer than this to a perspective camera is cut off.</summary>
    private const float Nearest = 0.1f;

    /// <summary>With software rendering, one more draw call costs as much time as the longer shader takes for this many pixels.</summary>
    private const float WorthOwnCall = 10000f;

    private readonly List<DrawBatch> batches = [];
    private Vertex[] vertices = new Vertex[4096];
    private uint[] indices = new uint[6144];
    private ulong[] keys = new ulong[1024], sorted = [];
    private (int FirstQuad, int FirstRun, int RunCount)[] items = new (int, int, int)[1024];
    private QuadRun[] runs = new QuadRun[1024];
    private int quadCount, runCount, openRun, itemCount, sortedCount, indexCount, batchCount, frame;

    private Matrix4x4 toScreen, world, view;
    private Quaternion cameraTurn;
    private Color over;
    private ColorEffect effect, around;
    private uint extra0, extra1;
    private readonly Vertex[] layers = new Vertex[4];
    private bool areLayersBehind, areLayersInside;
    private bool isClipped, isStraight, isColoured;
    private Vector2 clipMin, clipMax;

    /// <summary>Half the window, in pixels.</summary>
    private Vector2 half;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quadCount * 4);

    internal int QuadCount => quadCount;

    /// <summary>How many quads were skipped because they lay beside the screen.</summary>
    internal int BesideCount { get; private set; }

    public ReadOnlySpan<uint> Indices => indices.AsSpan(0, indexCount);

    public int BatchCount => batchCount;

    /// <summary>The colour that the screen is cleared to.</summary>
    public Color Background { get; private set; }

    /// <summary>How many screen pixels one unit of the current renderer's space covers. Text is drawn at that resolution.</summary>
    public float PixelScale
    {
        get
        {
            var (up, depth) = (Vector4.Transform(world.Y, view), Vector4.Transform(world.W, view).W);
            return (new Vector2(up.X, up.Y) * half).Length() / MathF.Max(1f, depth);
        }
    }

    /// <summary>How many screen pixels one unit of the current renderer's space covers, across and up. The space must be upright.</summary>
    internal Vector2 UnitInPixels => new Vector2(toScreen.M11 * Screen.Width, toScreen.M22 * Screen.Height) / 2f;

    /// <summary>The shade and colour effect of the current renderer.</summary>
    internal (Color Shade, ColorEffect Effect) Light => (over, effect);

    /// <summary>Everything that changes the look of the current renderer.</summary>
    internal DrawState State => new(over, effect, isClipped ? (clipMin, clipMax) : default, half);

    /// <summary>The alpha that its groups leave to the current renderer.</summary>
    public float Alpha => over.A;

    /// <summary>Whether the camera shows perspective.</summary>
    public bool HasDepth => view.M34 != 0f || view.M24 != 0f || view.M14 != 0f;

    /// <summary>Whether the current renderer's space isn't rotated on the screen.</summary>
    public bool IsUpright => toScreen is { M12: 0f, M21: 0f, M14: 0f, M24: 0f, M11: > 0f, M22: > 0f } && toScreen.M44 == 1f;

    public DrawBatch Batch(int index) => batches[index];

    /// <summary>Converts a point of the current renderer's space, which must be upright, to pixels from the lower left corner.</summary>
    public Vector2 ToPixels(Vector2 p) => new(
        ((p.X * toScreen.M11 + toScreen.M41) / 2f + 0.5f) * Screen.Width,
        ((p.Y * toScreen.M22 + toScreen.M42) / 2f + 0.5f) * Screen.Height);

    internal KeptQuads.State StateFor(Color color) => new(toScreen, State, color, SharedPages.Refills);

    /// <summary>Begins a new run, and returns the first quad and run of whatever is drawn next.</summary>
    internal (int Quad, int Run) BeginRun() => (quadCount, openRun = runCount);

    internal ReadOnlySpan<QuadRun> RunsFrom(int first) => runs.AsSpan(first, runCount - first);

    /// <summary>Writes quads of an earlier frame, four corners each. If the last frame had them at the same place, they needn't be copied.</summary>
    internal void Repeat(ReadOnlySpan<Vertex> corners, ReadOnlySpan<QuadRun> theirRuns, ref (int Frame, int Quad) place)
    {
        var room = Reserve(corners.Length / 4);
        if (place != (frame - 1, quadCount))
            corners.CopyTo(room);
        place = (frame, quadCount);
        foreach (ref readonly var run in theirRuns)
            Add(run.Texture, run.IsSimple, run.Count, run.Pixels);
    }

    internal void Begin()
    {
        // Lets go of textures that are no longer shown.
        runs.AsSpan(0, runCount).Clear();
        quadCount = runCount = itemCount = indexCount = batchCount = BesideCount = 0;
        frame++;
        half = new Vector2(Screen.Width, Screen.Height) / 2f;
        GlyphCache.Tidy();
    }

    /// <summary>Sets what the next items share: camera, colours and clipping.</summary>
    internal void Surround(in Matrix4x4 worldToScreen, Quaternion camera, Color shade, in ColorEffect colours, in (Vector2 Min, Vector2 Max)? clip)
    {
        view = worldToScreen;
        cameraTurn = camera;
        over = shade;
        around = colours;
        SetEffect(colours);
        isClipped = clip.HasValue;
        if (clip is { } c)
            (clipMin, clipMax) = c;
    }

    /// <summary>Begins a group of quads that stays together. The key decides its place in the drawing order.</summary>
    internal void BeginItem(ulong key, in Matrix4x4 objectToWorld)
    {
        if (itemCount == items.Length)
        {
            Array.Resize(ref items, itemCount * 2);
            Array.Resize(ref keys, itemCount * 2);
        }
        items[itemCount] = (quadCount, openRun = runCount, 0);
        keys[itemCount] = key << 20 | (uint)itemCount;
        world = objectToWorld;
        toScreen = objectToWorld * view;
        isStraight = !isClipped && IsUpright;
    }

    internal void EndItem()
    {
        if (isColoured)
            SetEffect(around);
        isColoured = false;
        ref var item = ref items[itemCount];
        item.RunCount = runCount - item.FirstRun;
        if (item.RunCount > 0)
            itemCount++;
    }

    /// <summary>Clips what follows to a rectangle of the renderer's space, which must be upright. Returns the old limits for <see cref="Restore"/>.</summary>
    internal (bool, Vector2, Vector2) Cut(Rect area)
    {
        var old = (isClipped, clipMin, clipMax);
        var min = new Vector2(area.X * toScreen.M11 + toScreen.M41, area.Y * toScreen.M22 + toScreen.M42);
        var max = new Vector2(area.MaxX * toScreen.M11 + toScreen.M41, area.MaxY * toScreen.M22 + toScreen.M42);
        (clipMin, clipMax) = isClipped ? (Vector2.Max(min, clipMin), Vector2.Min(max, clipMax)) : (min, max);
        (isClipped, isStraight) = (true, false);
        return old;
    }

    internal void Restore((bool, Vector2, Vector2) limits)
    {
        (isClipped, clipMin, clipMax) = limits;
        isStraight = !isClipped && IsUpright;
    }

    /// <summary>Turns what follows towards the camera, whichever way the object faces. Only a lean to the side stays.</summary>
    public void FaceCamera()
    {
        var right = new Vector3(world.M11, world.M12, world.M13);
        var scale = new Vector3(right.Length(), new Vector3(world.M21, world.M22, world.M23).Length(), 1f);
        var lean = MathF.Atan2(right.Y, new Vector2(right.X, right.Z).Length());
        var facing = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateFromQuaternion(cameraTurn);
        facing.Translation = world.Translation;
        toScreen = facing * view;
        isStraight = false;
    }

    /// <summary>Changes the colours of what the current renderer draws next, in addition to the effects of its groups and camera.</summary>
    public void Colour(ColorEffect more)
    {
        SetEffect(effect.With(more));
        isColoured = true;
    }

    /// <summary>Draws a rectangle of the renderer's space, y upwards.</summary>
    public void Quad(Texture texture, in Rect uv, in Rect place, in Color color)
    {
        if (isStraight)
        {
            StraightQuad(texture, uv, place, color);
            return;
        }
        Quad(
            texture,
            new Vector2(place.X, place.MaxY), new Vector2(place.MaxX, place.MaxY), new Vector2(place.MaxX, place.Y), new Vector2(place.X, place.Y),
            uv,
            color);
    }

    /// <summary>Draws a quad with any four corners, from the upper left one clockwise.</summary>
    public void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Rect uv, in Color color)
    {
        var shade = Premultiplied(color);
        if (shade == 0 && extra0 == 0)
            return;
        Span<Vertex> corners =
        [
            Corner(a, uv.X, uv.Y), Corner(b, uv.MaxX, uv.Y), Corner(c, uv.MaxX, uv.MaxY), Corner(d, uv.X, uv.MaxY),
        ];
        Shade(corners, shade);
        Write(texture, corners);
    }

    /// <summary>Draws a quad with any four points of the renderer's space, from the upper left one clockwise.</summary>
    public void Quad(Texture texture, ReadOnlySpan<Vector3> places, in Rect uv, in Color color)
    {
        Span<Vertex> corners =
        [
            Corner(places[0], uv.X, uv.Y), Corner(places[1], uv.MaxX, uv.Y), Corner(places[2], uv.MaxX, uv.MaxY), Corner(places[3], uv.X, uv.MaxY),
        ];
        Shade(corners, Premultiplied(color));
        Write(texture, corners);
    }

    /// <summary>Draws a rectangle in pixels from the lower left corner.</summary>
    public void PixelQuad(Texture texture, in Rect uv, in Rect place, in Color color)
    {
        var (left, right) = (place.X * 2f / Screen.Width - 1f, place.MaxX * 2f / Screen.Width - 1f);
        var (bottom, top) = (place.Y * 2f / Screen.Height - 1f, place.MaxY * 2f / Screen.Height - 1f);
        Span<Vertex> corners =
        [
            new() { X = left, Y = top, W = 1f, U = uv.X, V = uv.Y }, new() { X = right, Y = top, W = 1f, U = uv.MaxX, V = uv.Y },
            new() { X = right, Y = bottom, W = 1f, U = uv.MaxX, V = uv.MaxY }, new() { X = left, Y = bottom, W = 1f, U = uv.X, V = uv.MaxY },
        ];
        Shade(corners, Premultiplied(color));
        Write(texture, corners);
    }

    /// <summary>Draws a square in the world that faces the camera, such as a spark.</summary>
    /// <param name="uv">Where the picture lies in it.</param>
    /// <param name="center">In the world.</param>
    /// <param name="size">In the world.</param>
    /// <param name="turn">Counter-clockwise, in radians.</param>
    /// <param name="color">Multiplied with the picture.</param>
    /// <param name="glows">Adds its light to what lies behind.</param>
    public void Spark(Texture texture, in Rect uv, Vector3 center, Vector2 size, float turn, in Color color, bool glows)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var right = Vector3.Transform(new Vector3(cos, sin, 0f), cameraTurn) * (size.X / 2f);
        var up = Vector3.Transform(new Vector3(-sin, cos, 0f), cameraTurn) * (size.Y / 2f);
        Span<Vertex> corners =
        [
            WorldCorner(center - right + up, uv.X, uv.Y), WorldCorner(center + right + up, uv.MaxX, uv.Y),
            WorldCorner(center + right - up, uv.MaxX, uv.MaxY), WorldCorner(center - right - up, uv.X, uv.MaxY),
        ];
        Shade(corners, glows ? Premultiplied(color) & 0xFFFFFF : Premultiplied(color));
        Write(texture, corners);
    }

    /// <summary>Draws a mesh in the renderer's space.</summary>
    /// <param name="uv">Where the picture lies in the texture; the mesh's coordinates run over it from the lower left corner.</param>
    /// <param name="color">Multiplied with the mesh's own colours.</param>
    public void Mesh(Mesh mesh, Texture texture, in Rect uv, in Color color)
    {
        var plain = Premultiplied(color);
        Span<Vertex> corners = stackalloc Vertex[3];
        for (var t = 0; t + 2 < mesh.triangles.Length; t += 3)
        {
            var triangle = mesh.triangles.AsSpan(t, 3);
            for (var k = 0; k < 3; k++)
                corners[k] = Corner(mesh.vertices[triangle[k]], 0f, 0f);
            // Most of a large ground lies beside the screen.
            if (IsOutside(corners, out var reachesBehind))
                continue;
            for (var k = 0; k < 3; k++)
            {
                var i = triangle[k];
                var place = i < mesh.uv.Length ? mesh.uv[i] : default;
                (corners[k].U, corners[k].V) = (uv.X + place.X * uv.Width, uv.MaxY - place.Y * uv.Height);
                corners[k].Color = i < mesh.colors.Length ? Premultiplied(mesh.colors[i] * color) : plain;
                (corners[k].Extra0, corners[k].Extra1) = (extra0, extra1);
            }
            Put(texture, corners, reachesBehind, !isClipped || IsInside(corners), null);
        }
    }

    /// <summary>
    /// Sets the place for several pictures on top of each other, clockwise from the upper left corner. A
    /// figure's part has one for each colour. False when the place can't be seen.
    /// </summary>
    public bool BeginLayers(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        (layers[0], layers[1], layers[2], layers[3]) = (Corner(a, 0f, 0f), Corner(b, 1f, 0f), Corner(c, 1f, 1f), Corner(d, 0f, 1f));
        if (IsOutside(layers, out areLayersBehind))
            return false;
        areLayersInside = !isClipped || IsInside(layers);
        return true;
    }

    public void Layer(Texture texture, in Rect uv, in Color color)
    {
        var shade = Premultiplied(color);
        if (shade != 0 || extra0 != 0)
            Layer(texture, uv, shade, extra0, extra1, null);
    }

    /// <summary>
    /// Adds the colours of a figure's part to its base picture: the texture's red, green and blue say how much
    /// of the light, middle and dark tone there is.
    /// </summary>
    internal void ChannelLayer(Texture texture, in Rect uv, in MixedTones tones) => Layer(texture, uv, tones.Light, tones.Middle, tones.Dark, Vertex.Channels);

    /// <summary>The tones of a colour as the current renderer shows them.</summary>
    internal MixedTones Mix(ColorSet tones, Color tint)
    {
        return new MixedTones(Tone(tones.Light), Tone(tones.Middle), Tone(tones.Dark));

        uint Tone(Color tone) => Premultiplied(Changed(tone * tint));
    }

    /// <summary>Draws a triangle with a colour for each corner. The points are in the renderer's space.</summary>
    public void Triangle(Texture texture, ReadOnlySpan<Vector3> points, ReadOnlySpan<Vector2> uvs, ReadOnlySpan<Color> colors)
    {
        Span<Vertex> corners = stackalloc Vertex[3];
        for (var i = 0; i < 3; i++)
        {
            corners[i] = Corner(points[i], uvs[i].X, uvs[i].Y);
            (corners[i].Color, corners[i].Extra0, corners[i].Extra1) = (Premultiplied(colors[i]), extra0, extra1);
        }
        Write(texture, corners);
    }

    /// <summary>Draws a quad that is neither rotated nor clipped, as nearly all of an interface is.</summary>
    private void StraightQuad(Texture texture, in Rect uv, in Rect place, in Color color)
    {
        var shade = Premultiplied(color);
        if (shade == 0 && extra0 == 0)
            return;
        var scale = new Vector2(toScreen.M11, toScreen.M22);
        var start = new Vector2(place.X, place.Y) * scale + new Vector2(toScreen.M41, toScreen.M42);
        var size = new Vector2(place.Width, place.Height) * scale;
        var (min, max) = (Vector2.Min(start, start + size), Vector2.Max(start, start + size));
        if (max.X < -1f || min.X > 1f || max.Y < -1f || min.Y > 1f)
        {
            BesideCount++;
            return;
        }
        var area = Rect.Whole;
        if (texture is SharedPicture picture)
        {
            var pixels = Vector2.Abs(size * half / new Vector2(uv.Width * picture.Width, uv.Height * picture.Height));
            (texture, area) = picture.Place(picture.IsWhole ? 1f : MathF.Min(pixels.X, pixels.Y));
        }
        var (left, right) = (area.X + uv.X * area.Width, area.X + uv.MaxX * area.Width);
        var (top, bottom) = (area.Y + uv.Y * area.Height, area.Y + uv.MaxY * area.Height);
        var mode = texture.Mode;
        var corners = Reserve(1);
        Add(texture, IsSimple(mode, extra0, extra1), 1, MathF.Abs(size.X * half.X * size.Y * half.Y));
        Set(ref corners[0], start.X, start.Y + size.Y, left, top);
        Set(ref corners[1], start.X + size.X, start.Y + size.Y, right, top);
        Set(ref corners[2], start.X + size.X, start.Y, right, bottom);
        Set(ref corners[3], start.X, start.Y, left, bottom);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        void Set(ref Vertex to, float x, float y, float u, float v)
        {
            (to.X, to.Y, to.W, to.U, to.V) = (x, y, 1f, u, v);
            (to.Color, to.Extra0, to.Extra1, to.Mode) = (shade, extra0, extra1, mode);
        }
    }

    private void Layer(Texture texture, in Rect uv, uint color, uint first, uint second, uint? mode)
    {
        foreach (ref var corner in layers.AsSpan())
            (corner.Color, corner.Extra0, corner.Extra1) = (color, first, second);
        (layers[0].U, layers[1].U, layers[2].U, layers[3].U) = (uv.X, uv.MaxX, uv.MaxX, uv.X);
        (layers[0].V, layers[1].V, layers[2].V, layers[3].V) = (uv.Y, uv.Y, uv.MaxY, uv.MaxY);
        Put(texture, layers, areLayersBehind, areLayersInside, mode);
    }

    /// <summary>Whether this is a picture or a plain area without colour effects.</summary>
    private static bool IsSimple(uint mode, uint first, uint second) => mode is Vertex.Picture or Vertex.Plain && (first | second) == 0;

    /// <summary>How much of the screen a quad covers, roughly.</summary>
    private float Pixels(in Vertex first, in Vertex second, in Vertex third)
    {
        var (a, b, c) = (OnScreen(first), OnScreen(second), OnScreen(third));
        return MathF.Abs((b.X - a.X) * (c.Y - b.Y) - (b.Y - a.Y) * (c.X - b.X));
    }

    private Vector2 OnScreen(in Vertex v) => new Vector2(v.X, v.Y) / v.W * half;

    private void SetEffect(ColorEffect colours)
    {
        effect = colours;
        extra0 = colours.IsNone ? 0 : new Color(colours.Glow.R, colours.Glow.G, colours.Glow.B, colours.Gray).ToRgba();
        extra1 = colours.Sepia == 0f ? 0 : new Color(colours.Sepia, 0f, 0f, 0f).ToRgba();
    }

    /// <summary>
    /// Applies the current colour effect to the tone of a figure, as the shader does to ordinary pictures. The glow comes with the base picture, to
    /// which the tones are added.
    /// </summary>
    private Color Changed(Color c)
    {
        if (effect.IsNone)
            return c;
        var gray = c.R * 0.299f + c.G * 0.587f + c.B * 0.114f;
        c = Color.Lerp(c, new Color(gray, gray, gray, c.A), effect.Gray);
        return Color.Lerp(c, new Color(gray * 1.07f, gray * 0.88f, gray * 0.68f, c.A), effect.Sepia);
    }

    private uint Premultiplied(in Color c)
    {
        var a = c.A * over.A;
        return new Color(c.R * over.R * a, c.G * over.G * a, c.B * over.B * a, a).ToRgba();
    }

    private Vertex Corner(Vector2 p, float u, float v)
    {
        ref readonly var m = ref toScreen;
        return new Vertex
        {
            X = p.X * m.M11 + p.Y * m.M21 + m.M41,
            Y = p.X * m.M12 + p.Y * m.M22 + m.M42,
            W = p.X * m.M14 + p.Y * m.M24 + m.M44,
            U = u,
            V = v,
        };
    }

    private Vertex Corner(Vector3 p, float u, float v)
    {
        var s = Vector4.Transform(new Vector4(p, 1f), toScreen);
        return new Vertex { X = s.X, Y = s.Y, W = s.W, U = u, V = v };
    }

    private Vertex WorldCorner(Vector3 p, float u, float v)
    {
        var s = Vector4.Transform(new Vector4(p, 1f), view);
        return new Vertex { X = s.X, Y = s.Y, W = s.W, U = u, V = v };
    }

    private void Shade(Span<Vertex> corners, uint color)
    {
        for (var i = 0; i < corners.Length; i++)
            (corners[i].Color, corners[i].Extra0, corners[i].Extra1) = (color, extra0, extra1);
    }

    private void Emit(in Vertex a, in Vertex b, in Vertex c, in Vertex d, in Rect area, Texture texture, uint? mode)
    {
        var kind = mode ?? texture.Mode;
        var corners = Reserve(1);
        var isSimple = IsSimple(kind, a.Extra0, a.Extra1);
        Add(texture, isSimple, 1, isSimple ? Pixels(a, b, c) : 0f);
        Place(a, ref corners[0], area, kind);
        Place(b, ref corners[1], area, kind);
        Place(c, ref corners[2], area, kind);
        Place(d, ref corners[3], area, kind);
    }

    /// <summary>The memory for the next quads.</summary>
    private Span<Vertex> Reserve(int count)
    {
        while ((quadCount + count) * 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quadCount * 4, count * 4);
    }

    private void Add(Texture texture, bool isSimple, int count, float pixels)
    {
        quadCount += count;
        if (runCount > openRun && runs[runCount - 1].TryGrow(texture, isSimple, count, pixels))
            return;
        if (runCount == runs.Length)
            Array.Resize(ref runs, runCount * 2);
        ref var run = ref runs[runCount++];
        (run.Texture, run.IsSimple, run.Count, run.Pixels) = (texture, isSimple, count, pixels);
    }

    /// <summary>Field by field: copying the whole vertex and then changing it takes twice as long.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Place(in Vertex from, ref Vertex to, in Rect area, uint mode)
    {
        (to.X, to.Y, to.W) = (from.X, from.Y, from.W);
        (to.U, to.V) = (area.X + from.U * area.Width, area.Y + from.V * area.Height);
        (to.Color, to.Extra0, to.Extra1, to.Mode) = (from.Color, from.Extra0, from.Extra1, mode);
    }
}
