namespace QXFamily;

/// <summary>A line for the family's board besides its own news.</summary>
public class FamilyNewsConf
{
    /// <summary>A text of the package Dialogs.</summary>
    public string content = "";

    /// <summary>Of a day, and "1" for what comes on Mondays only.</summary>
    public string? time, weekofday;

    /// <summary>For what comes again and again.</summary>
    public string? intervaltime;
}
