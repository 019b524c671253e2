/*
 * Draws textured rectangles with as little work as possible, as a yardstick for the engine. The
 * constructor builds two shader programs and three vertex buffers that share one index buffer. In
 * each frame Begin maps the next buffer, Draw and Text write four corners per rectangle through a
 * moving pointer, and End unmaps it and issues one call for pictures and one for letters.
 * BeginText marks the border between the two, so all pictures must come before it and all texts
 * after. A GL context must be current throughout.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Shopvane.Engine;
using Silk.NET.OpenGL;

namespace Shopvane.Bench;

/// <summary>
/// Shows the least that a frame can cost: pictures and texts go straight into a vertex buffer, one after the
/// other, and two calls draw them. Nothing here can be rotated, clipped, faded, sorted or kept.
/// </summary>
internal sealed unsafe class PlainBatch
{
    /// <summary>
    /// Four corners each make 65,536 vertices, numbered 0 to 65,535, which is just what the 16-bit
    /// indices can address. A higher limit needs wider indices.
    /// </summary>
    private const int Most = 16384;
    /// <summary>
    /// A buffer is written again only after two other frames. Since mapping doesn't wait for the
    /// graphics card, this distance is what gives it time to finish reading.
    /// </summary>
    private const int BuffersInTurn = 3;

    /// <summary>
    /// The layout is fixed because the attribute offsets in the constructor rely on it: position at
    /// byte 0, texture coordinates at 8, colour at 16, and 20 bytes in all.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Corner
    {
        public float X, Y, U, V;
        /// <summary>
        /// Read as four bytes in memory order, red first. On a little-endian machine 0xFF000000 is
        /// therefore opaque black.
        /// </summary>
        public uint Color;
    }

    private readonly GL gl = GL.GetApi(static name => SDL3.SDL_GL_GetProcAddress(name));
    private readonly (uint Array, uint Vertices)[] buffers = new (uint, uint)[BuffersInTurn];
    private readonly uint pictures, letters;
    /// <summary>
    /// Points into the mapped buffer, so it is only valid between Begin and End.
    /// </summary>
    private Corner* next;
    /// <summary>
    /// The first counts all rectangles of the frame, letters included, and the second only those
    /// before the first text.
    /// </summary>
    private int count, pictureCount, frame;

    public PlainBatch()
    {
        pictures = Link("texture(picture, fUv)");
        // The glyph texture has its coverage in the red channel. Spreading it over all four and
        // multiplying by a premultiplied colour gives a premultiplied result.
        letters = Link("vec4(texture(picture, fUv).r)");
        gl.UseProgram(letters);
        // Letters are read from texture unit 1. The other program keeps the default, unit 0.
        // Setting a uniform affects the program in use, hence the call before.
        gl.Uniform1(gl.GetUniformLocation(letters, "picture"), 1);
        var indices = new ushort[Most * 6];
        for (var i = 0; i < Most; i++)
        {
            // Two triangles share the diagonal from the first to the third corner: rectangle 1
            // gets 4, 5, 6 and 4, 6, 7.
            var first = i * 4;
            ReadOnlySpan<ushort> corners =
                [(ushort)first, (ushort)(first + 1), (ushort)(first + 2), (ushort)first, (ushort)(first + 2), (ushort)(first + 3)];
            corners.CopyTo(indices.AsSpan(i * 6));
        }
        var shared = gl.GenBuffer();
        foreach (ref var own in buffers.AsSpan())
        {
            own = (gl.GenVertexArray(), gl.GenBuffer());
            gl.BindVertexArray(own.Array);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, own.Vertices);
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Most * 4 * sizeof(Corner)), null, BufferUsageARB.StreamDraw);
            // A vertex array remembers its index buffer, so the shared one must be bound while
            // each array is. Its contents can follow after the loop, through the last array.
            gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, shared);
            for (var i = 0u; i < 3; i++)
                gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, normalized: false, (uint)sizeof(Corner), null);
            gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, normalized: false, (uint)sizeof(Corner), (void*)8);
            gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, normalized: true, (uint)sizeof(Corner), (void*)16);
        }
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    public int Count => count;

    public void Begin()
    {
        // The first frame takes buffer 1, then come 2, 0 and 1 again.
        var (array, vertices) = buffers[++frame % BuffersInTurn];
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        next = (Corner*)gl.MapBufferRange(
            BufferTargetARB.ArrayBuffer, 0, (nuint)(Most * 4 * sizeof(Corner)),
            MapBufferAccessMask.WriteBit | MapBufferAccessMask.UnsynchronizedBit | MapBufferAccessMask.InvalidateRangeBit);
        count = pictureCount = 0;
    }

    /// <param name="place">In pixels from the middle of the screen, y upwards.</param>
    /// <param name="uv">Where the picture lies in the texture.</param>
    /// <param name="color">Premultiplied.</param>
    public void Draw(in Rect place, in Rect uv, uint color)
    {
        // Once the buffer is full, further rectangles are dropped silently, because writing on
        // would leave the mapped memory.
        if (count == Most)
            return;
        // Scales to clip space for a screen of 1280 by 720: x = 640 becomes 1, and y = -360
        // becomes -1.
        const float perX = 2f / 1280f, perY = 2f / 720f;
        var (left, right, bottom, top) = (place.X * perX, place.MaxX * perX, place.Y * perY, place.MaxY * perY);
        next[0] = new Corner { X = left, Y = top, U = uv.X, V = uv.Y, Color = color };
        next[1] = new Corner { X = right, Y = top, U = uv.MaxX, V = uv.Y, Color = color };
        next[2] = new Corner { X = right, Y = bottom, U = uv.MaxX, V = uv.MaxY, Color = color };
        next[3] = new Corner { X = left, Y = bottom, U = uv.X, V = uv.MaxY, Color = color };
        next += 4;
        count++;
    }

    /// <summary>Call this after the last picture and before the first text.</summary>
    public void BeginText() => pictureCount = count;

    public void Text(string text, Vector2 start, Dictionary<char, (Rect Place, Rect Uv, float Advance)> font, uint color)
    {
        // Each character must be in the font, or the lookup throws. A space only moves the start
        // onwards and uses no rectangle.
        foreach (var letter in text)
        {
            var (place, uv, advance) = font[letter];
            if (letter != ' ')
                Draw(place with { X = start.X + place.X, Y = start.Y + place.Y }, uv, color);
            start.X += advance;
        }
    }

    /// <summary>Draws with the textures that the engine's last frame has left in place.</summary>
    public void End()
    {
        // GL doesn't allow drawing from a buffer that is still mapped like this.
        gl.UnmapBuffer(BufferTargetARB.ArrayBuffer);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        gl.UseProgram(pictures);
        gl.DrawElements(PrimitiveType.Triangles, (uint)pictureCount * 6, DrawElementsType.UnsignedShort, null);
        gl.UseProgram(letters);
        // The last argument is an offset in bytes: after 10 pictures it is 10 * 6 * 2 = 120.
        // Without BeginText it is 0, and everything is drawn as letters.
        gl.DrawElements(PrimitiveType.Triangles, (uint)(count - pictureCount) * 6, DrawElementsType.UnsignedShort, (void*)(pictureCount * 6 * sizeof(ushort)));
    }

    /// <summary>
    /// Both programs differ only in the expression for the texel, which is pasted into the fragment
    /// shader. The locations in the vertex shader must match the attributes that the constructor
    /// sets up.
    /// </summary>
    private uint Link(string texel)
    {
        var program = gl.CreateProgram();
        Attach(ShaderType.VertexShader, """
            #version 330 core
            layout(location = 0) in vec2 place;
            layout(location = 1) in vec2 uv;
            layout(location = 2) in vec4 color;
            out vec2 fUv;
            out vec4 fColor;
            void main()
            {
                gl_Position = vec4(place, 0.0, 1.0);
                fUv = uv;
                fColor = color;
            }
            """);
        Attach(ShaderType.FragmentShader, $$"""
            #version 330 core
            in vec2 fUv;
            in vec4 fColor;
            uniform sampler2D picture;
            out vec4 result;
            void main()
            {
                result = {{texel}} * fColor;
            }
            """);
        gl.LinkProgram(program);
        return program;

        void Attach(ShaderType type, string source)
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, source);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }
    }
}
