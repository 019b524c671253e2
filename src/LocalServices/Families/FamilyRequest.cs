namespace Shopvane.LocalServices;

/// <summary>The player's request to join a family, which takes a while to answer.</summary>
public sealed class FamilyRequest : SavedRecord
{
    public int family;

    /// <summary>When the family accepts, in Unix seconds.</summary>
    public long answered;

    protected override void Exchange(SavedFields fields)
    {
        family = fields.Value("family", family);
        answered = fields.WaitEnd("answered", answered, (int)(Valley.Rules.Families.AcceptsAfterMinutes[1] * WQTime.MINUTE));
    }
}
