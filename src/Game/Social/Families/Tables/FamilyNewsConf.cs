namespace QXFamily;

/// <summary>A line for the family's board besides its own news.</summary>
public class FamilyNewsConf
{
    /// <summary>The key of a text in Dialogs.</summary>
    public string content = "";

    /// <summary>The time of day, and "1" for a line that only comes on Mondays.</summary>
    public string? time, weekofday;

    /// <summary>The time after which the line comes again.</summary>
    public string? intervaltime;
}
