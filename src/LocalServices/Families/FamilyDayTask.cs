namespace Shopvane.LocalServices;

/// <summary>A task of the day, and how far the player's family has come with it.</summary>
public sealed class FamilyDayTask : SavedRecord
{
    /// <summary>The task's id in the table of tasks.</summary>
    public int id;

    /// <summary>Hand-ins by neighbours before the player looked, and by the player.</summary>
    public int done, given;

    private static ValleyRules.FamiliesRule Rule => Valley.Rules.Families;

    /// <summary>All hand-ins so far. Each one of the player's brings others, but never beyond the target: the boxes wait for exactly that number.</summary>
    public int Now => Math.Min(Rule.Target, done + given * (1 + Rule.JoinsIn));

    public int Left => Now == Rule.Target ? 0 : Rule.HandInsEach - given;

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        done = fields.Value("done", done);
        given = fields.Value("given", given);
    }
}
