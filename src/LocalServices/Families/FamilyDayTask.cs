namespace Shopvane.LocalServices;

/// <summary>A task of the day as the player's family stands with it.</summary>
public sealed class FamilyDayTask : SavedRecord
{
    /// <summary>Its row in the table of tasks.</summary>
    public int id;

    /// <summary>By neighbours before the player looked, and by the player.</summary>
    public int done, given;

    private static ValleyRules.FamiliesRule Rule => Valley.Rules.Families;

    /// <summary>Each hand-in of the player's brings others, but nobody works beyond what is wanted: the boxes wait for just that.</summary>
    public int Now => Math.Min(Rule.Target, done + given * (1 + Rule.JoinsIn));

    public int Left => Now == Rule.Target ? 0 : Rule.HandInsEach - given;

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        done = fields.Value("done", done);
        given = fields.Value("given", given);
    }
}
