namespace QXFamily;

/// <summary>The family's welfare page. It is not open yet; it will ask what day it is for the server.</summary>
public static class FamilyWelfarerContent
{
    /// <summary>In Unix milliseconds.</summary>
    public static long mServertime { get; set; }
}
