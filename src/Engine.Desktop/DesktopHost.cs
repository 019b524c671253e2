using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>The window. It tells the engine what the player does, runs the frames, and shows what they drew.</summary>
public sealed unsafe class DesktopHost : IDisposable
{
    private const double LongestFrame = 1.0 / 60.0, SecondsBetweenTimeZones = 60.0;
    private static readonly TimeSpan SleepGap = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan MostEnd = TimeSpan.FromSeconds(3);

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly GlDevice device;
    private readonly Loudspeaker loudspeaker = new();
    private readonly PosixSignalRegistration[] signals;

    /// <summary>The keys that are down, as the game was told of them. The player may change the keyboard's layout before releasing them.</summary>
    private readonly Dictionary<SDL_Scancode, Key> heldKeys = [];

    /// <summary>The text field for which input methods are on.</summary>
    private TextField? followed;

    private volatile bool stopRequested;
    private bool isMinimised;
    private double frameLength;
    private double last, nextTimeZone;
    private DateTime lastSeen;

    /// <exception cref="DesktopException">There is no screen, or no OpenGL 3.3.</exception>
    public DesktopHost(DesktopOptions options)
    {
        SystemMemory.KeepLittle();
        SkiaGlyphPainter.Prepare();
        // The click that brings the window to the front also counts in the game, for example after a slow start.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // The text field itself shows what is being written in an input method.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        // Players leave the market open and go away. Otherwise, their screen would neither go dark nor lock itself until the game ends.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetAppMetadata(options.Title, null, null);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new DesktopException("Shopvane needs a screen: " + SDL_GetError());
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        window = SDL_CreateWindow(
            options.Title, options.Width, options.Height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        context = window == null ? null : SDL_GL_CreateContext(window);
        // Without a proper driver, as in many virtual machines, Windows still gives a context: of OpenGL 1.1, which lacks this function.
        if (context == null || SDL_GL_GetProcAddress("glFenceSync") == 0)
            throw new DesktopException("Shopvane needs a graphics driver with OpenGL 3.3: " + SDL_GetError());
        // Fits into half of a laptop's screen, with some room for the borders that desktops draw around windows placed side by side.
        SDL_SetWindowMinimumSize(window, 600, 360);
        if (options.Icon is { } icon)
            ShowIcon(icon);
        FollowScreen();
        device = new GlDevice(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
        device.Clear(options.Background);
        SDL_GL_SwapWindow(window);
        // The last one comes when the terminal is closed from which the game was started.
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Stop))];
        LostScreen.Outlive(window);
    }

    internal GlDevice Device => device;

    /// <summary>Connects a new run of the game in this process to the window and the system.</summary>
    public void Connect()
    {
        TypeRegistry.Prepare();
        GlyphCache.SetPainter(new SkiaGlyphPainter());
        loudspeaker.Find();
        App.FreeSystemMemory = SystemMemory.Free;
        Clipboard.Read = static () => SDL_GetClipboardText() ?? "";
        Clipboard.Write = static text => SDL_SetClipboardText(text);
        UrlOpener.OpenWith = static address => SDL_OpenURL(address);
        FolderPicker.OpenWith = AskFolder;
        Screen.FullScreenChanged += Fill;
        UpdateSize();
        last = nextTimeZone = Clock.RealTime;
        // The first frame may come late or by another clock, which doesn't mean that the computer has slept.
        lastSeen = DateTime.MaxValue;
    }

    /// <summary>Runs until the player or the game ends it.</summary>
    public void Run()
    {
        WindowPlace.Restore(window);
        if (Screen.IsFullScreen)
        {
            // Otherwise the window would later leave full screen for another place.
            SDL_SyncWindow(window);
            Fill(isFull: true);
        }
        while (Step())
        {
            WindowPlace.Note(window);
            SecondStart.Answer(window);
        }
        WindowPlace.Keep(window);
        // Saving takes seconds where a disk or a network is slow, and what the game sends as it ends may take a while to arrive. The window would stand still
        // meanwhile, and players would end the program by force.
        SDL_HideWindow(window);
        App.Shutdown();
        // Everything is saved, so no device, driver or server may keep the program alive any longer.
        new Thread(static () =>
        {
            Thread.Sleep(MostEnd);
            Environment.Exit(0);
        }) { Name = "End", IsBackground = true }.Start();
        Background.Finish();
    }

    /// <summary>Runs something that the player can look at while the program has to wait. False if the player ends the program meanwhile.</summary>
    public bool RunUntil(Task isDone)
    {
        Connect();
        // At least one frame, as its picture stays in the window while the game begins.
        do
            if (!Step())
                return false;
        while (!isDone.IsCompleted);
        App.Drop();
        return true;
    }

    /// <summary>
    /// Waits while another thread uses the engine. There are no frames meanwhile, but the window can be moved and closed. False if the player ends the
    /// program.
    /// </summary>
    public bool Outwait(Task work)
    {
        while (Task.WaitAny([work], TimeSpan.FromSeconds(LongestFrame)) < 0)
        {
            SDL_PumpEvents();
            if (stopRequested || SDL_HasEvent((uint)SDL_EventType.SDL_EVENT_QUIT))
                return false;
        }
        work.GetAwaiter().GetResult();
        return true;
    }

    /// <summary>One frame; while minimised it only waits. False when the program is to end.</summary>
    public bool Step()
    {
        ReadEvents();
        if (App.QuitRequested || stopRequested)
            return false;
        if (isMinimised)
        {
            App.Rest();
            SDL_WaitEventTimeout(null, 250);
            (last, lastSeen) = (Clock.RealTime, Clock.UtcNow);
            return true;
        }
        // On some computers the steady clock stands still during sleep, so the date has to tell.
        var (now, date) = (Clock.RealTime, Clock.UtcNow);
        if (date - lastSeen > SleepGap)
        {
            App.Wake(date - lastSeen);
            last = now;
        }
        if (now >= nextTimeZone)
        {
            nextTimeZone = now + SecondsBetweenTimeZones;
            Clock.FollowTimeZone();
        }
        App.Frame((float)(now - last));
        (last, lastSeen) = (now, date);
        FollowTextField();
        // Until the first scene is there, the window keeps its background colour.
        if (Camera.All.Count > 0)
        {
            device.Draw(SceneDrawing.List, Screen.Width, Screen.Height);
            SDL_GL_SwapWindow(window);
        }
        var left = frameLength - (Clock.RealTime - now);
        if (left > 0.001)
            Thread.Sleep((int)(left * 1000.0));
        return true;
    }

    /// <summary>Shows a message about what stops the program and waits for OK. Needs no window.</summary>
    public static void ShowProblem(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    public void Resize(int width, int height)
    {
        SDL_SetWindowSize(window, width, height);
        SDL_SyncWindow(window);
        // Drivers only give a picture of the new size to draw on after this.
        SDL_GL_SwapWindow(window);
        UpdateSize();
    }

    /// <summary>Saves what the window shows as a PNG file.</summary>
    public void SavePicture(string path)
    {
        device.Draw(SceneDrawing.List, Screen.Width, Screen.Height);
        var pixels = device.ReadPixels(Screen.Width, Screen.Height);
        for (var i = 3; i < pixels.Length; i += 4)
            pixels[i] = 255;
        using var bitmap = new SKBitmap(new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        pixels.CopyTo(bitmap.GetPixelSpan());
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        foreach (var signal in signals)
            signal.Dispose();
        GlyphCache.SetPainter(null);
        loudspeaker.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>For how many pictures of the screen each frame stays, so that there are at least about 60 frames a second, but not twice as many.</summary>
    /// <param name="rate">The screen's pictures a second, often a little fewer than it says on the box. 0 when unknown.</param>
    internal static int PicturesPerFrame(float rate) => Math.Max(1, (int)(rate / 59f));

    /// <summary>Lets all frames stay equally long. With 60 a second, some would stay longer on screens whose rate is no multiple of that.</summary>
    private void FollowScreen()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        var rate = mode == null ? 0f : mode->refresh_rate;
        var pictures = PicturesPerFrame(rate);
        // On a Mac, each frame would wait for a signal of the screen. Once the screen has slept, none may ever come again. Step limits the frames, too.
        SDL_GL_SetSwapInterval(OperatingSystem.IsMacOS() ? 0 : pictures);
        frameLength = Math.Min(LongestFrame, pictures / rate);
    }

    private void ShowIcon(Stream file)
    {
        using var codec = SKCodec.Create(file);
        using var picture = SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    private void Stop(PosixSignalContext signal)
    {
        // Only ends the loop, so that the game can save.
        signal.Cancel = true;
        stopRequested = true;
    }

    private void AskFolder(string begin, Action<string> chosen) =>
        SDL_ShowOpenFolderDialog(&TakeFolder, GCHandle.ToIntPtr(GCHandle.Alloc(chosen)), window, begin, false);

    /// <param name="chosen">A handle of the function that gets the folder.</param>
    /// <param name="folders">The chosen folder, followed by null; null itself after an error.</param>
    /// <param name="filter">Unused, since folders have no file types.</param>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void TakeFolder(nint chosen, byte** folders, int filter)
    {
        var handle = GCHandle.FromIntPtr(chosen);
        if (folders != null && *folders != null && Marshal.PtrToStringUTF8((nint)(*folders)) is { } folder)
            ((Action<string>)handle.Target!)(folder);
        handle.Free();
    }

    private void Fill(bool isFull) => SDL_SetWindowFullscreen(window, isFull);

    /// <summary>Desktops have keys and buttons of their own for full screen. The game's setting follows, without changing the window once more.</summary>
    private void NoteFullScreen(bool isFull)
    {
        Screen.FullScreenChanged -= Fill;
        Screen.IsFullScreen = isFull;
        Screen.FullScreenChanged += Fill;
    }

    private void UpdateSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.SetSize(width, height);
    }

    /// <summary>Switches on the system's input methods while a text field is open, and shows them beside its caret.</summary>
    private void FollowTextField()
    {
        var field = TextField.Focused;
        if (!ReferenceEquals(field, followed))
        {
            // Otherwise, what was begun in an input method would go on in the next field.
            SDL_StopTextInput(window);
            if (field is not null)
                SDL_StartTextInput(window);
            followed = field;
        }
        if ((field?.caret ?? field?.Owner) is not { } caret || Camera.All.FindLast(c => c.bothSides) is not { } camera)
            return;
        var density = SDL_GetWindowPixelDensity(window);
        var place = camera.WorldToScreen(caret.Position) / density;
        var height = 24f * Screen.PixelsPerUnit / density;
        var area = new SDL_Rect { x = (int)place.X, y = (int)(Screen.Height / density - place.Y - height / 2f), w = 2, h = (int)height };
        SDL_SetTextInputArea(window, &area, 0);
    }

    private void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e);
    }

    private void Minimise(bool isHidden)
    {
        isMinimised = isHidden;
        loudspeaker.Rest(isHidden);
        App.Pause(isHidden);
    }

    private void Take(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyNames.IsQuit(e.key):
                stopRequested = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                UpdateSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FollowScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                NoteFullScreen((SDL_EventType)e.type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN);
                // Otherwise, SDL on Linux may go on waiting for the window's move, and crash when the screen changes its size.
                SDL_SyncWindow(window);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
            // Command+H on a Mac.
            case SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                Minimise(isHidden: true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                Minimise(isHidden: false);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                loudspeaker.Find();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED:
                loudspeaker.Replace();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                // No event tells that the player has started the system's sound service in another window.
                loudspeaker.Find();
                App.Focus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                App.Focus(false);
                // Some input methods now finish what was begun, and others drop it. The text field keeps it, and ignores what they still send.
                InputQueue.Add(new InputEvent(InputKind.KeepUnfinishedText));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                InputQueue.Add(new InputEvent(InputKind.PointerMove, Place(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                var kind = e.button.down ? InputKind.PointerDown : InputKind.PointerUp;
                InputQueue.Add(new InputEvent(kind, Place(e.button.x, e.button.y), e.button.button - 1, Age: SecondsSince(e.button.timestamp)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeFinger(e.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE:
                InputQueue.Add(new InputEvent(InputKind.Pinch, Delta: e.pinch.scale));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                InputQueue.Add(new InputEvent(InputKind.Wheel, Place(e.wheel.mouse_x, e.wheel.mouse_y), Delta: e.wheel.y, Across: e.wheel.x));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyNames.IsFullScreen(e.key):
                Screen.IsFullScreen ^= !e.key.repeat;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat && KeyNames.Of(e.key) is var key and not Key.None:
                heldKeys[e.key.scancode] = key;
                InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: key, Age: SecondsSince(e.key.timestamp)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when heldKeys.Remove(e.key.scancode, out var released):
                InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: released));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING when App.HasFocus:
                InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: e.edit.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when App.HasFocus:
                InputQueue.Add(new InputEvent(InputKind.Text, Text: e.text.GetText() ?? ""));
                break;
        }
    }

    private static double SecondsSince(ulong time) => (long)(SDL_GetTicksNS() - time) / 1e9;

    private static void TakeFinger(in SDL_TouchFingerEvent e)
    {
        // Some systems also report the fingers on a trackpad, which move the mouse.
        if (SDL_GetTouchDeviceType(e.touchID) > SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT)
            return;
        var kind = e.type is SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION ? InputKind.Finger : InputKind.FingerUp;
        InputQueue.Add(new InputEvent(kind, new Vector2(e.x * Screen.Width, (1f - e.y) * Screen.Height), e.fingerID.GetHashCode()));
    }

    private Vector2 Place(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new Vector2(x * density, Screen.Height - y * density);
    }
}
