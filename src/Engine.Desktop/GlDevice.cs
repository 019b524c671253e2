using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Shopvane.Engine.Desktop;

/// <summary>Sends the draw list to OpenGL: one vertex buffer, two textures per call, and a short shader for plain pictures.</summary>
internal sealed unsafe class GlDevice
{
    private const int TidyFrames = 60;

    /// <summary>Textures that weren't shown for this long are freed: they probably belong to another place.</summary>
    public const double KeptSeconds = 10.0;

    private const int FramesUnderWay = 3;

    /// <summary>Nanoseconds to wait for a frame that the driver is still drawing.</summary>
    private const ulong LongestWait = 1_000_000_000;

    private const string VertexShader = """
        #version 330 core
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 extra0;
        layout(location = 4) in vec4 extra1;
        layout(location = 5) in uint mode;
        out vec2 fUv;
        out vec4 fColor;
        out vec4 fExtra0;
        out vec4 fExtra1;
        flat out uint fMode;
        void main()
        {
            gl_Position = vec4(place.xy, 0.0, place.z);
            fUv = uv;
            fColor = color;
            fExtra0 = extra0;
            fExtra1 = extra1;
            fMode = mode;
        }
        """;

    /// <summary>For pictures without colour effects, which make up most of the screen. With software rendering it takes half the time.</summary>
    private const string SimpleFragments = """
        #version 330 core
        in vec2 fUv;
        in vec4 fColor;
        flat in uint fMode;
        uniform sampler2D pictures;
        out vec4 result;
        void main()
        {
            vec4 t = texture(pictures, fUv);
            result = (fMode == 2u ? vec4(1.0) : t) * fColor;
        }
        """;

    private const string Fragments = """
        #version 330 core
        in vec2 fUv;
        in vec4 fColor;
        in vec4 fExtra0;
        in vec4 fExtra1;
        flat in uint fMode;
        uniform sampler2D pictures;
        uniform sampler2D letters;
        out vec4 result;
        void main()
        {
            vec4 t = texture(pictures, fUv);
            if (fMode == 3u)
            {
                result = vec4(t.r * fColor.rgb + t.g * fExtra0.rgb + t.b * fExtra1.rgb, 0.0);
                return;
            }
            if (fMode == 1u)
                t = vec4(texture(letters, fUv).r);
            if (fMode == 2u)
                t = vec4(1.0);
            vec4 c = t * fColor;
            float gray = dot(c.rgb, vec3(0.299, 0.587, 0.114));
            c.rgb = mix(c.rgb, vec3(gray), fExtra0.a);
            c.rgb = mix(c.rgb, gray * vec3(1.07, 0.88, 0.68), fExtra1.r);
            c.rgb += fExtra0.rgb * c.a;
            result = c;
        }
        """;

    /// <summary>The buffers that one frame is drawn from. The driver may still read them while the next frames are written.</summary>
    private struct Buffers
    {
        public uint Array, Vertices;
        public nuint VertexRoom, IndexRoom;

        /// <summary>A fence that tells when the driver has read everything.</summary>
        public nint Done;
    }

    private readonly GL gl;
    private readonly List<(WeakReference<Texture> Texture, Handle Handle)> textures = [];
    private readonly uint program, simpleProgram;
    private readonly Buffers[] buffers = new Buffers[FramesUnderWay];
    private readonly BandReader bands = new();
    private readonly BlurredScreen blurred;
    private int frame;

    public GlDevice(GL gl)
    {
        this.gl = gl;
        blurred = new BlurredScreen(gl);
        simpleProgram = Link(SimpleFragments);
        program = Link(Fragments);
        gl.UseProgram(program);
        gl.Uniform1(gl.GetUniformLocation(program, "letters"), 1);

        foreach (ref var one in buffers.AsSpan())
            one = MakeBuffers();

        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        // The first blur may take a tenth of a second. Better now than when a dialog opens.
        blurred.Take(StoredPicture.Step, StoredPicture.Step);
    }

    public void Draw(DrawList list, int width, int height)
    {
        if (++frame % TidyFrames == 0)
            FreeTextures();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        Clear(list.Background);
        ref var own = ref buffers[frame % FramesUnderWay];
        if (own.Done != 0)
        {
            gl.ClientWaitSync(own.Done, SyncObjectMask.Bit, LongestWait);
            gl.DeleteSync(own.Done);
            own.Done = 0;
        }
        gl.BindVertexArray(own.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, own.Vertices);
        if (!Upload(BufferTargetARB.ArrayBuffer, list.Vertices, ref own.VertexRoom)
            || !Upload(BufferTargetARB.ElementArrayBuffer, list.Indices, ref own.IndexRoom))
            return;
        for (var b = 0; b < list.BatchCount; b++)
        {
            var batch = list.Batch(b);
            if (ReferenceEquals(batch.Pictures, Texture.Backdrop))
                BindBlurred(width, height);
            else if (batch.Pictures is { } pictures)
                Bind(pictures, 0);
            if (batch.Letters is { } letters)
                Bind(letters, 1);
            gl.UseProgram(batch.IsSimple ? simpleProgram : program);
            gl.DrawElements(PrimitiveType.Triangles, (uint)batch.IndexCount, DrawElementsType.UnsignedInt, (void*)((nuint)batch.FirstIndex * sizeof(uint)));
        }
        own.Done = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
    }

    public void Clear(Color background)
    {
        gl.ClearColor(background.R, background.G, background.B, 1f);
        gl.Clear(ClearBufferMask.ColorBufferBit);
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

    /// <summary>
    /// Overwrites the data of an older frame that the driver has finished. New memory would cost time, and so would waiting for the last frame.
    /// </summary>
    /// <returns>False when the driver has no memory left or was reset. Nothing can be drawn then, but the game can still be saved.</returns>
    private bool Upload<T>(BufferTargetARB target, ReadOnlySpan<T> data, ref nuint room) where T : unmanaged
    {
        var size = (nuint)(data.Length * sizeof(T));
        if (size == 0)
            return true;
        if (size > room)
        {
            room = size;
            gl.BufferData(target, size, null, BufferUsageARB.StreamDraw);
        }
        var place = gl.MapBufferRange(
            target, 0, size, MapBufferAccessMask.WriteBit | MapBufferAccessMask.UnsynchronizedBit | MapBufferAccessMask.InvalidateRangeBit);
        if (place == null)
        {
            room = 0;
            return false;
        }
        data.CopyTo(new Span<T>(place, data.Length));
        gl.UnmapBuffer(target);
        return true;
    }

    private void BindBlurred(int width, int height)
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, blurred.Take(width, height));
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

    /// <summary>Frees textures that no longer belong to any picture, and those that weren't shown for a while and can be read again.</summary>
    private void FreeTextures()
    {
        var now = Clock.RealTime;
        for (var i = textures.Count - 1; i >= 0; i--)
        {
            var handle = textures[i].Handle;
            if (textures[i].Texture.TryGetTarget(out var texture) && texture != null && (now - handle.LastShown < KeptSeconds || IsKept(texture)))
                continue;
            if (texture is not null)
                texture.Device = null;
            gl.DeleteTexture(handle.Id);
            textures.RemoveAt(i);
        }
    }

    /// <summary>Whether a texture has to stay, because it can't be made again or only slowly.</summary>
    private static bool IsKept(Texture texture) => texture switch
    {
        SharedPage page => page.IsKept,
        { IsMask: true } => texture.Pixels is not null,
        _ => texture.Stored is null,
    };

    private void Create(Texture texture)
    {
        if (texture.IsMask)
        {
            Allocate(texture, InternalFormat.R8, PixelFormat.Red, 1);
            texture.Changed = default;
            return;
        }
        Allocate(texture, InternalFormat.Rgba8, PixelFormat.Rgba, SharedPage.Sizes);
        if (texture is SharedPage shared)
        {
            shared.Copied = 0;
            Fill(shared);
        }
        else if (texture.Stored is { } stored)
        {
            using var stream = stored.Open();
            Copy(stored, 0, stream, 0, 0);
        }
        else
        {
            gl.GenerateMipmap(TextureTarget.Texture2D);
            if (texture.Version == 0)
                texture.Pixels = null;
        }
    }

    private void Allocate(Texture texture, InternalFormat inner, PixelFormat outer, int levels)
    {
        // These settings come first, because some drivers would otherwise make the whole texture a second time.
        Set(TextureParameterName.TextureMaxLevel, levels - 1);
        Set(TextureParameterName.TextureMinFilter, (int)(levels > 1 ? GLEnum.LinearMipmapNearest : GLEnum.Linear));
        Set(TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        fixed (byte* p = texture.Pixels)
            for (var level = 0; level < levels; level++)
                gl.TexImage2D(
                    TextureTarget.Texture2D, level, inner, (uint)texture.Width >> level, (uint)texture.Height >> level, 0, outer, PixelType.UnsignedByte,
                    level == 0 ? p : null);
    }

    /// <summary>Copies the pictures that were added to the page since the last call.</summary>
    private void Fill(SharedPage page)
    {
        var open = new Dictionary<string, Stream?>();
        for (; page.Copied < page.Pictures.Count; page.Copied++)
        {
            var (picture, halvings, x, y) = page.Pictures[page.Copied];
            if (!open.TryGetValue(picture.Kit, out var stream))
                open[picture.Kit] = stream = picture.Open();
            Copy(picture, halvings, stream, x, y);
        }
        foreach (var stream in open.Values)
            stream?.Dispose();
    }

    /// <summary>Sends a picture with its smaller sizes, band by band as it comes from the disk, so that memory never holds all of it.</summary>
    private void Copy(StoredPicture picture, int halvings, Stream? kit, int x, int y)
    {
        if (kit is null)
        {
            Log.Warning($"The pictures of {picture.Kit} are missing");
            return;
        }
        kit.Position = picture.Start;
        for (var size = 0; size < halvings + SharedPage.Sizes; size++)
        {
            var level = size - halvings;
            var (width, height) = (picture.Width >> size, picture.Height >> size);
            var most = StoredPicture.RowsInBand(width);
            for (var row = 0; row < height; row += most)
            {
                var rows = Math.Min(most, height - row);
                if (!(level < 0 ? bands.Skip(kit) : bands.Read(kit, rows * width * 4)))
                {
                    Log.Warning($"The pictures of {picture.Kit} are damaged");
                    return;
                }
                if (level < 0)
                    continue;
                fixed (byte* p = bands.Pixels)
                    gl.TexSubImage2D(
                        TextureTarget.Texture2D, level, x >> level, (y >> level) + row, (uint)width, (uint)rows, PixelFormat.Rgba, PixelType.UnsignedByte, p);
            }
        }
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

    private Buffers MakeBuffers()
    {
        var made = new Buffers { Array = gl.GenVertexArray(), Vertices = gl.GenBuffer() };
        gl.BindVertexArray(made.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, made.Vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        Floats(0, 3, nameof(Vertex.X));
        Floats(1, 2, nameof(Vertex.U));
        Bytes(2, nameof(Vertex.Color));
        Bytes(3, nameof(Vertex.Extra0));
        Bytes(4, nameof(Vertex.Extra1));
        gl.EnableVertexAttribArray(5);
        gl.VertexAttribIPointer(5, 1, VertexAttribIType.UnsignedInt, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(nameof(Vertex.Mode)));
        return made;
    }

    private void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);

    private void Floats(uint index, int count, string field)
    {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, count, VertexAttribPointerType.Float, normalized: false, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
    }

    private void Bytes(uint index, string field)
    {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, 4, VertexAttribPointerType.UnsignedByte, normalized: true, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
    }

    private uint Link(string fragments)
    {
        var linked = gl.CreateProgram();
        Attach(linked, ShaderType.VertexShader, VertexShader);
        Attach(linked, ShaderType.FragmentShader, fragments);
        gl.LinkProgram(linked);
        gl.GetProgram(linked, ProgramPropertyARB.LinkStatus, out var done);
        if (done == 0)
            throw new DesktopException("The graphics driver refuses the game's shader: " + gl.GetProgramInfoLog(linked));
        return linked;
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
