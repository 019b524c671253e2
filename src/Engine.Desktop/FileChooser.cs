using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Shopvane.Engine.Desktop;

/// <summary>The system's own window to choose a file.</summary>
public static unsafe class FileChooser
{
    private static Action<string>? waiting;

    /// <summary>Shows the window, unless one is open already.</summary>
    /// <param name="chosen">Gets the file between two frames, unless the player cancels.</param>
    public static void Open(Action<string> chosen)
    {
        if (Interlocked.CompareExchange(ref waiting, chosen, null) is null)
            SDL_ShowOpenFileDialog(&Answer, 0, null, null, 0, (byte*)null, false);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint data, byte** files, int filter)
    {
        var chosen = Interlocked.Exchange(ref waiting, null);
        if (files != null && *files != null && Marshal.PtrToStringUTF8((nint)(*files)) is { Length: > 0 } file)
            App.Post(() => chosen?.Invoke(file));
    }
}
