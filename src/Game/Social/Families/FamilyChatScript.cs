namespace QXFamily;

/// <summary>The family's chat on the screen. It is not open yet, so what the server tells it is let go, as while it is closed.</summary>
public static class FamilyChatScript
{
    /// <summary>Lines of members, and which red packet lies there.</summary>
    public static void Hear(byte packet, IReadOnlyList<ChatMsg> said) { }

    public static void Show(FamilyRedPack packet) { }

    /// <summary>The player has taken of the packet that is shown.</summary>
    public static void MarkDrawn() { }

    public static void SEnterShow(string playerName, string showName) { }
}
