using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Shopvane.Engine.Desktop;

/// <summary>Sends the draw list to OpenGL: one vertex buffer, one shader, eight textures a call.</summary>
internal sealed unsafe class GlDevice
{
    private const int BandSize = 1 << 20;
    private const int TidyFrames = 60;
    private const int GiveBackFrames = 3600;

    /// <summary>What was not shown for so long belongs to another place.</summary>
    private const double KeptSeconds = 10.0;

    /// <summary>Pictures are kept at twice their size or more; the edges around them allow two steps down.</summary>
    private const int MostLevel = 2;

    private const string VertexShader = """
        #version 330 core
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 extra0;
        layout(location = 4) in vec4 extra1;
        layout(location = 5) in uint slot;
        out vec2 fUv;
        out vec4 fColor;
        out vec4 fExtra0;
        out vec4 fExtra1;
        flat out uint fSlot;
        void main()
        {
            gl_Position = vec4(place.xy, 0.0, place.z);
            fUv = uv;
            fColor = color;
            fExtra0 = extra0;
            fExtra1 = extra1;
            fSlot = slot;
        }
        """;

    private const string FragmentShader = """
        #version 330 core
        in vec2 fUv;
        in vec4 fColor;
        in vec4 fExtra0;
        in vec4 fExtra1;
        flat in uint fSlot;
        uniform sampler2D pages[8];
        out vec4 result;
        vec4 read()
        {
            switch (int(fSlot & 7u))
            {
                case 0: return texture(pages[0], fUv);
                case 1: return texture(pages[1], fUv);
                case 2: return texture(pages[2], fUv);
                case 3: return texture(pages[3], fUv);
                case 4: return texture(pages[4], fUv);
                case 5: return texture(pages[5], fUv);
                case 6: return texture(pages[6], fUv);
                default: return texture(pages[7], fUv);
            }
        }
        void main()
        {
            vec4 t = read();
            if ((fSlot & 256u) != 0u)
            {
                result = vec4(t.r * fColor.rgb + t.g * fExtra0.rgb + t.b * fExtra1.rgb, 0.0);
                return;
            }
            vec4 c = t * fColor;
            float gray = dot(c.rgb, vec3(0.299, 0.587, 0.114));
            c.rgb = mix(c.rgb, vec3(gray), fExtra0.a);
            c.rgb = mix(c.rgb, gray * vec3(1.07, 0.88, 0.68), fExtra1.r);
            c.rgb += fExtra0.rgb * c.a;
            result = c;
        }
        """;

    private readonly GL gl;
    private readonly List<(WeakReference<Texture> Texture, Handle Handle)> textures = [];
    private readonly uint vertexBuffer, indexBuffer;
    private byte[]? bandPixels;
    private int frame;
    private nuint vertexRoom, indexRoom;

    public GlDevice(GL gl)
    {
        this.gl = gl;
        var program = gl.CreateProgram();
        Attach(program, ShaderType.VertexShader, VertexShader);
        Attach(program, ShaderType.FragmentShader, FragmentShader);
        gl.LinkProgram(program);
        gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out var linked);
        if (linked == 0)
            throw new DesktopException("The graphics driver refuses the game's shader: " + gl.GetProgramInfoLog(program));
        gl.UseProgram(program);
        for (var i = 0; i < 8; i++)
            gl.Uniform1(gl.GetUniformLocation(program, $"pages[{i}]"), i);

        gl.BindVertexArray(gl.GenVertexArray());
        vertexBuffer = gl.GenBuffer();
        indexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        Floats(0, 3, nameof(Vertex.X));
        Floats(1, 2, nameof(Vertex.U));
        Bytes(2, nameof(Vertex.Color));
        Bytes(3, nameof(Vertex.Extra0));
        Bytes(4, nameof(Vertex.Extra1));
        gl.EnableVertexAttribArray(5);
        gl.VertexAttribIPointer(5, 1, VertexAttribIType.UnsignedInt, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(nameof(Vertex.Slot)));

        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
    }

    public void Draw(DrawList list, int width, int height)
    {
        if (++frame % TidyFrames == 0)
            FreeTextures();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(list.Background.R, list.Background.G, list.Background.B, 1f);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        Upload(BufferTargetARB.ArrayBuffer, list.Vertices, ref vertexRoom);
        Upload(BufferTargetARB.ElementArrayBuffer, list.Indices, ref indexRoom);
        for (var b = 0; b < list.BatchCount; b++)
        {
            var batch = list.Batch(b);
            for (var i = 0; i < batch.Textures.Length; i++)
                if (batch.Textures[i] is { } texture)
                    Bind(texture, i);
            gl.DrawElements(PrimitiveType.Triangles, (uint)batch.IndexCount, DrawElementsType.UnsignedInt, (void*)(batch.FirstIndex * sizeof(uint)));
        }
    }

    /// <summary>Waits until all is drawn.</summary>
    public void Finish() => gl.Finish();

    /// <summary>The picture on the screen as RGBA, top row first.</summary>
    public byte[] ReadPixels(int width, int height)
    {
        var rows = new byte[width * height * 4];
        fixed (byte* p = rows)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        var stride = width * 4;
        var flipped = new byte[rows.Length];
        for (var y = 0; y < height; y++)
            rows.AsSpan(y * stride, stride).CopyTo(flipped.AsSpan((height - 1 - y) * stride));
        return flipped;
    }

    private void Upload<T>(BufferTargetARB target, ReadOnlySpan<T> data, ref nuint room) where T : unmanaged
    {
        var size = (nuint)(data.Length * sizeof(T));
        if (size > room)
            room = size * 3 / 2;
        // Giving the buffer new room each frame keeps the driver from waiting for the last one.
        gl.BufferData(target, room, null, BufferUsageARB.StreamDraw);
        fixed (T* p = data)
            gl.BufferSubData(target, 0, size, p);
    }

    private void Bind(Texture texture, int slot)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + slot);
        if (texture.Device is not Handle handle)
        {
            texture.Device = handle = new Handle(gl.GenTexture()) { LastShown = Clock.RealTime };
            textures.Add((new WeakReference<Texture>(texture), handle));
            gl.BindTexture(TextureTarget.Texture2D, handle.Id);
            Create(texture);
            handle.Version = texture.Version;
            return;
        }
        handle.LastShown = Clock.RealTime;
        gl.BindTexture(TextureTarget.Texture2D, handle.Id);
        if (handle.Version == texture.Version)
            return;
        handle.Version = texture.Version;
        Refresh(texture);
    }

    /// <summary>Drops what no longer belongs to any picture, and what was not shown for a while and can be read again.</summary>
    private void FreeTextures()
    {
        var now = Clock.RealTime;
        var count = textures.Count;
        for (var i = textures.Count - 1; i >= 0; i--)
        {
            var handle = textures[i].Handle;
            var isAlive = textures[i].Texture.TryGetTarget(out var texture) && texture != null;
            if (isAlive && (now - handle.LastShown < KeptSeconds || texture is not SharedPage && texture!.Source is null))
                continue;
            if (texture is not null)
                texture.Device = null;
            gl.DeleteTexture(handle.Id);
            textures.RemoveAt(i);
        }
        if (textures.Count < count || frame % GiveBackFrames == 0)
            SystemMemory.GiveBack();
    }

    private void Create(Texture texture)
    {
        if (texture is SharedPage shared)
        {
            for (var level = 0; level <= MostLevel; level++)
                gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)SharedPage.Side >> level, (uint)SharedPage.Side >> level, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            Set(TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
            Set(TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
            Set(TextureParameterName.TextureMaxLevel, MostLevel);
            shared.Copied = 0;
            Fill(shared);
            return;
        }
        var (inner, outer) = texture.IsMask ? (InternalFormat.R8, PixelFormat.Red) : (InternalFormat.Rgba8, PixelFormat.Rgba);
        fixed (byte* p = texture.Pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, inner, (uint)texture.Width, (uint)texture.Height, 0, outer, PixelType.UnsignedByte, p);
        if (texture.Pixels is null && texture.Source is not null)
            Read(texture);
        var edge = (int)(texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, edge);
        Set(TextureParameterName.TextureWrapT, edge);
        if (texture.IsMask)
        {
            Set(TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
            int* all = stackalloc int[] { (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red };
            gl.TexParameterI(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleRgba, all);
            texture.Changed = default;
            return;
        }
        Set(TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
        Set(TextureParameterName.TextureMaxLevel, MostLevel);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        if (texture.Version == 0)
            texture.Pixels = null;
    }

    /// <summary>Sends a picture in bands as it comes from the disk, so that it never lies in memory whole.</summary>
    private void Read(Texture texture)
    {
        using var stream = texture.Source!();
        if (stream is null)
        {
            Log.Warning($"The picture {texture.AssetPath} is missing");
            return;
        }
        var stride = texture.Width * 4;
        var band = Math.Clamp(BandSize / stride, 1, texture.Height);
        bandPixels ??= new byte[BandSize];
        if (bandPixels.Length < band * stride)
            bandPixels = new byte[band * stride];
        for (var y = 0; y < texture.Height; y += band)
        {
            var rows = Math.Min(band, texture.Height - y);
            if (stream.ReadAtLeast(bandPixels.AsSpan(0, rows * stride), rows * stride, false) < rows * stride)
            {
                Log.Warning($"The picture {texture.AssetPath} is cut off");
                return;
            }
            fixed (byte* p = bandPixels)
                gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, y, (uint)texture.Width, (uint)rows, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        }
    }

    /// <summary>Copies the pictures that were first asked for since the last time, each with its smaller sizes.</summary>
    private void Fill(SharedPage page)
    {
        var open = new Dictionary<Texture, (Stream? Stream, long Start)>();
        for (; page.Copied < page.Pictures.Count; page.Copied++)
        {
            var copy = page.Pictures[page.Copied];
            if (!open.TryGetValue(copy.Page, out var source))
            {
                var stream = copy.Page.Source?.Invoke();
                open[copy.Page] = source = (stream, stream?.Position ?? 0L);
            }
            var pixels = new byte[copy.Width * copy.Height * 4];
            if (source.Stream is null || !Read(source.Stream, source.Start, copy.Page, copy.FromX, copy.FromY, copy.Width, copy.Height, pixels))
                Log.Warning($"The picture {copy.Page.AssetPath} is missing or cut off");
            var (width, height) = (copy.Width, copy.Height);
            for (var level = 0; level <= MostLevel; level++)
            {
                fixed (byte* p = pixels)
                    gl.TexSubImage2D(TextureTarget.Texture2D, level, copy.X >> level, copy.Y >> level, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
                Halve(pixels, ref width, ref height);
            }
        }
        foreach (var (stream, _) in open.Values)
            stream?.Dispose();
    }

    private static bool Read(Stream stream, long start, Texture page, int x, int y, int width, int height, byte[] pixels)
    {
        var across = Math.Min(width, page.Width - x) * 4;
        for (var row = 0; row < Math.Min(height, page.Height - y); row++)
        {
            stream.Position = start + ((long)(y + row) * page.Width + x) * 4;
            if (stream.ReadAtLeast(pixels.AsSpan(row * width * 4, across), across, false) < across)
                return false;
        }
        return true;
    }

    /// <summary>Every four pixels become one, in place.</summary>
    private static void Halve(byte[] pixels, ref int width, ref int height)
    {
        var to = 0;
        for (var y = 0; y < height; y += 2)
            for (var x = 0; x < width; x += 2)
            {
                var from = (y * width + x) * 4;
                var below = from + width * 4;
                for (var c = 0; c < 4; c++)
                    pixels[to + c] = (byte)((pixels[from + c] + pixels[from + 4 + c] + pixels[below + c] + pixels[below + 4 + c] + 2) / 4);
                to += 4;
            }
        (width, height) = (width / 2, height / 2);
    }

    private void Refresh(Texture texture)
    {
        if (texture is SharedPage shared)
        {
            Fill(shared);
            return;
        }
        var (from, to) = texture.Changed;
        texture.Changed = default;
        if (texture.Pixels is null || to <= from)
            return;
        var bytes = texture.IsMask ? 1 : 4;
        fixed (byte* p = texture.Pixels)
            gl.TexSubImage2D(
                TextureTarget.Texture2D, 0, 0, from, (uint)texture.Width, (uint)(to - from),
                texture.IsMask ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, p + from * texture.Width * bytes);
        if (!texture.IsMask)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);

    private void Floats(uint index, int count, string field)
    {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, count, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
    }

    private void Bytes(uint index, string field)
    {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
    }

    private void Attach(uint program, ShaderType type, string source)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        gl.GetShader(shader, ShaderParameterName.CompileStatus, out var done);
        if (done == 0)
            throw new DesktopException("The graphics driver refuses the game's shader: " + gl.GetShaderInfoLog(shader));
        gl.AttachShader(program, shader);
    }

    private sealed class Handle(uint id)
    {
        public readonly uint Id = id;
        public int Version;
        public double LastShown;
    }
}
