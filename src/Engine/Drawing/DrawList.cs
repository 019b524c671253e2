using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Everything that a frame shows, as quads in drawing order. Renderers write into it in their own space; the device sends it
/// as it is, and tests read it.
/// </summary>
public sealed class DrawList
{
    private const int SlotCount = 8;

    private readonly List<Texture> textures = [];
    private readonly List<DrawBatch> batches = [];
    private Vertex[] vertices = new Vertex[4096];
    private uint[] indices = new uint[6144];
    private ulong[] keys = new ulong[1024];
    private (int FirstQuad, int QuadCount)[] items = new (int, int)[1024];
    private int[] quadTextures = new int[1024];
    private int quadCount, itemCount, indexCount, batchCount, frame;

    private Matrix4x4 toScreen, world, view;
    private Quaternion cameraTurn;
    private float alpha;
    private ColorEffect effect;
    private uint extra0, extra1;
    private bool isClipped;
    private Vector2 clipMin, clipMax;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quadCount * 4);

    public ReadOnlySpan<uint> Indices => indices.AsSpan(0, indexCount);

    public int BatchCount => batchCount;

    public DrawBatch Batch(int index) => batches[index];

    /// <summary>How many pixels a unit of the present renderer's space has on the screen: text is drawn as sharp as that.</summary>
    public float PixelScale { get; private set; }

    internal void Begin()
    {
        quadCount = itemCount = indexCount = batchCount = 0;
        textures.Clear();
        frame++;
    }

    /// <summary>What follows belongs together and is sorted by the key.</summary>
    internal void BeginItem(
        ulong key, in Matrix4x4 objectToWorld, in Matrix4x4 worldToScreen, Quaternion camera, float groupAlpha, ColorEffect colours, (Vector2 Min, Vector2 Max)? clip)
    {
        if (itemCount == items.Length)
        {
            Array.Resize(ref items, itemCount * 2);
            Array.Resize(ref keys, itemCount * 2);
        }
        items[itemCount] = (quadCount, 0);
        keys[itemCount] = key << 20 | (uint)itemCount;
        (world, view, cameraTurn) = (objectToWorld, worldToScreen, camera);
        toScreen = world * view;
        alpha = groupAlpha;
        SetEffect(colours);
        isClipped = clip.HasValue;
        if (clip is { } c)
            (clipMin, clipMax) = c;
        PixelScale = new Vector2(toScreen.M21 * Screen.Width, toScreen.M22 * Screen.Height).Length() / 2f;
    }

    internal void EndItem()
    {
        items[itemCount].QuadCount = quadCount - items[itemCount].FirstQuad;
        if (items[itemCount].QuadCount > 0)
            itemCount++;
    }

    /// <summary>Whatever way the object is turned, what follows is drawn straight towards the camera.</summary>
    public void FaceCamera()
    {
        var scale = new Vector3(
            new Vector3(world.M11, world.M12, world.M13).Length(),
            new Vector3(world.M21, world.M22, world.M23).Length(),
            1f);
        var facing = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(cameraTurn);
        facing.Translation = world.Translation;
        toScreen = facing * view;
    }

    /// <summary>Changes the colours of what the present renderer draws next, on top of what its groups and camera do.</summary>
    public void Colour(ColorEffect more) => SetEffect(effect.With(more));

    /// <summary>A rectangle in the renderer's space, y upwards.</summary>
    public void Quad(Texture texture, Rect uv, Rect place, Color color)
    {
        Quad(
            texture,
            new Vector2(place.X, place.MaxY), new Vector2(place.MaxX, place.MaxY), new Vector2(place.MaxX, place.Y), new Vector2(place.X, place.Y),
            uv,
            color);
    }

    /// <summary>Any four corners, from the upper left one clockwise.</summary>
    public void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv, Color color)
    {
        var tint = Premultiplied(color);
        if (tint == 0 && extra0 == 0)
            return;
        Span<Vertex> corners =
        [
            Corner(a, uv.X, uv.Y), Corner(b, uv.MaxX, uv.Y), Corner(c, uv.MaxX, uv.MaxY), Corner(d, uv.X, uv.MaxY),
        ];
        for (var i = 0; i < 4; i++)
            (corners[i].Color, corners[i].Extra0, corners[i].Extra1) = (tint, extra0, extra1);
        Write(texture, corners, 0);
    }

    /// <summary>
    /// Adds the colours of a figure's part to its base picture: the texture's red, green and blue say how much
    /// of the light, middle and dark tone there is.
    /// </summary>
    public void ChannelQuad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv, ColorSet tones, Color tint)
    {
        Span<Vertex> corners =
        [
            Corner(a, uv.X, uv.Y), Corner(b, uv.MaxX, uv.Y), Corner(c, uv.MaxX, uv.MaxY), Corner(d, uv.X, uv.MaxY),
        ];
        var (light, middle, dark) = (Tone(tones.Light), Tone(tones.Middle), Tone(tones.Dark));
        for (var i = 0; i < 4; i++)
            (corners[i].Color, corners[i].Extra0, corners[i].Extra1) = (light, middle, dark);
        Write(texture, corners, Vertex.Channels);

        uint Tone(Color tone) => Premultiplied(Changed(tone * tint));
    }

    /// <summary>Triangles with a colour for each corner; three points each, in the renderer's space.</summary>
    public void Triangle(Texture texture, ReadOnlySpan<Vector3> points, ReadOnlySpan<Vector2> uvs, ReadOnlySpan<Color> colors)
    {
        Span<Vertex> corners = stackalloc Vertex[3];
        for (var i = 0; i < 3; i++)
        {
            corners[i] = Corner(points[i], uvs[i].X, uvs[i].Y);
            (corners[i].Color, corners[i].Extra0, corners[i].Extra1) = (Premultiplied(colors[i]), extra0, extra1);
        }
        Write(texture, corners, 0);
    }

    /// <summary>Puts everything into drawing order and cuts it into calls.</summary>
    internal void End(ReadOnlySpan<(ulong FirstKey, Color Clear)> clears)
    {
        keys.AsSpan(0, itemCount).Sort();
        if (indices.Length < quadCount * 6)
            indices = new uint[Math.Max(quadCount * 6, indices.Length * 2)];
        DrawBatch? batch = null;
        var nextClear = 0;
        for (var k = 0; k < itemCount; k++)
        {
            while (nextClear < clears.Length && keys[k] >> 20 >= clears[nextClear].FirstKey)
                (batch = NewBatch()).Clear = clears[nextClear++].Clear;
            var (first, count) = items[keys[k] & 0xFFFFF];
            for (var q = first; q < first + count; q++)
            {
                var texture = textures[quadTextures[q]];
                var slot = quadTextures[q] % SlotCount;
                if (batch is null || batch.Textures[slot] is { } other && !ReferenceEquals(other, texture))
                    batch = NewBatch();
                batch.Textures[slot] = texture;
                var v = (uint)q * 4;
                indices[indexCount++] = v;
                indices[indexCount++] = v + 1;
                indices[indexCount++] = v + 2;
                indices[indexCount++] = v;
                indices[indexCount++] = v + 2;
                indices[indexCount++] = v + 3;
                batch.IndexCount += 6;
            }
        }
        for (; nextClear < clears.Length; nextClear++)
            NewBatch().Clear = clears[nextClear].Clear;
    }

    private DrawBatch NewBatch()
    {
        if (batchCount == batches.Count)
            batches.Add(new DrawBatch());
        var batch = batches[batchCount++];
        Array.Clear(batch.Textures);
        (batch.FirstIndex, batch.IndexCount, batch.Clear) = (indexCount, 0, null);
        return batch;
    }

    private void SetEffect(ColorEffect colours)
    {
        effect = colours;
        extra0 = colours.IsNone ? 0 : new Color(colours.Glow.R, colours.Glow.G, colours.Glow.B, colours.Gray).ToRgba();
        extra1 = colours.Sepia == 0f ? 0 : new Color(colours.Sepia, 0f, 0f, 0f).ToRgba();
    }

    /// <summary>What the shader does to ordinary pictures, done here for the tones of a figure.</summary>
    private Color Changed(Color c)
    {
        if (effect.IsNone)
            return c;
        var gray = c.R * 0.299f + c.G * 0.587f + c.B * 0.114f;
        c = Color.Lerp(c, new Color(gray, gray, gray, c.A), effect.Gray);
        c = Color.Lerp(c, new Color(gray * 1.07f, gray * 0.88f, gray * 0.68f, c.A), effect.Sepia);
        return new Color(c.R + effect.Glow.R, c.G + effect.Glow.G, c.B + effect.Glow.B, c.A);
    }

    private uint Premultiplied(Color c)
    {
        var a = c.A * alpha;
        return new Color(c.R * a, c.G * a, c.B * a, a).ToRgba();
    }

    private Vertex Corner(Vector2 p, float u, float v)
    {
        var m = toScreen;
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

    private void Write(Texture texture, ReadOnlySpan<Vertex> corners, uint mode)
    {
        if (IsOutside(corners))
            return;
        var slot = TextureIndex(texture);
        if (!isClipped || IsInside(corners))
        {
            Emit(corners[0], corners[1], corners[2], corners.Length == 4 ? corners[3] : corners[2], slot, mode);
            return;
        }
        Span<Vertex> cut = stackalloc Vertex[12];
        Span<Vertex> spare = stackalloc Vertex[12];
        corners.CopyTo(cut);
        var count = corners.Length;
        for (var side = 0; side < 4 && count > 0; side++)
        {
            count = Cut(cut[..count], spare, side);
            var swap = cut;
            cut = spare;
            spare = swap;
        }
        for (var i = 1; i + 1 < count; i += 2)
            Emit(cut[0], cut[i], cut[i + 1], i + 2 < count ? cut[i + 2] : cut[i + 1], slot, mode);
    }

    /// <summary>Beside the screen, or reaching behind a perspective camera.</summary>
    private static bool IsOutside(ReadOnlySpan<Vertex> corners)
    {
        int left = 0, right = 0, below = 0, above = 0;
        foreach (var c in corners)
        {
            if (c.W <= 0f)
                return true;
            left += c.X < -c.W ? 1 : 0;
            right += c.X > c.W ? 1 : 0;
            below += c.Y < -c.W ? 1 : 0;
            above += c.Y > c.W ? 1 : 0;
        }
        return left == corners.Length || right == corners.Length || below == corners.Length || above == corners.Length;
    }

    private bool IsInside(ReadOnlySpan<Vertex> corners)
    {
        foreach (var c in corners)
            if (c.X < clipMin.X * c.W || c.X > clipMax.X * c.W || c.Y < clipMin.Y * c.W || c.Y > clipMax.Y * c.W)
                return false;
        return true;
    }

    private int Cut(ReadOnlySpan<Vertex> from, Span<Vertex> to, int side)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % from.Length]);
            var (da, db) = (Room(a), Room(b));
            if (da >= 0f)
                to[count++] = a;
            if (da >= 0f != db >= 0f)
                to[count++] = Between(a, b, da / (da - db));
        }
        return count;

        float Room(in Vertex v) => side switch
        {
            0 => v.X - clipMin.X * v.W,
            1 => clipMax.X * v.W - v.X,
            2 => v.Y - clipMin.Y * v.W,
            _ => clipMax.Y * v.W - v.Y,
        };
    }

    private static Vertex Between(Vertex a, in Vertex b, float t)
    {
        a.X += (b.X - a.X) * t;
        a.Y += (b.Y - a.Y) * t;
        a.W += (b.W - a.W) * t;
        a.U += (b.U - a.U) * t;
        a.V += (b.V - a.V) * t;
        return a;
    }

    private void Emit(Vertex a, Vertex b, Vertex c, Vertex d, int texture, uint mode)
    {
        var v = quadCount * 4;
        if (v + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        if (quadCount == quadTextures.Length)
            Array.Resize(ref quadTextures, quadCount * 2);
        a.Slot = b.Slot = c.Slot = d.Slot = (uint)(texture % SlotCount) | mode;
        vertices[v] = a;
        vertices[v + 1] = b;
        vertices[v + 2] = c;
        vertices[v + 3] = d;
        quadTextures[quadCount++] = texture;
    }

    private int TextureIndex(Texture texture)
    {
        if (texture.FrameUsed != frame)
        {
            texture.FrameUsed = frame;
            texture.FrameIndex = textures.Count;
            textures.Add(texture);
        }
        return texture.FrameIndex;
    }
}
