namespace Shopvane.LocalServices;

/// <summary>The player has asked a family, which answers when somebody is in.</summary>
public sealed class FamilyRequest : SavedRecord
{
    public int family;

    /// <summary>When they say yes, in Unix seconds.</summary>
    public long answered;

    protected override void Exchange(SavedFields fields)
    {
        family = fields.Value("family", family);
        answered = fields.WaitEnd("answered", answered, (int)(Valley.Rules.Families.AcceptsAfterMinutes[1] * WQTime.MINUTE));
    }
}
