namespace Shopvane;

/// <summary>The dialog that opens a red packet. It is not there yet, so no answer has anything to close or to show.</summary>
public static class OpenRedPacket
{
    public static void SOpen(byte result) { }

    public static void SList() { }
}
