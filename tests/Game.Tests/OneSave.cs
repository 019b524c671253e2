namespace Shopvane.Tests;

/// <summary>Checks frame by frame what the next save would hold: a gift and the note that it was given must change together.</summary>
internal static class OneSave
{
    /// <summary>Everything that the player has, including what is still on its way.</summary>
    public static string Purse
    {
        get
        {
            var items = InventoryHelper.Currency!.Items.Concat(InventoryHelper.Doobers!.Items).Select(static held => held.Key).Distinct();
            var held = items.Where(static item => item != "progress" && Held(item) > 0).Order(StringComparer.Ordinal);
            return string.Join(' ', held.Select(static item => $"{item}:{Held(item)}"));
        }
    }

    /// <summary>The same for a single item.</summary>
    public static int Held(string item) => InventoryHelper.CountOf(item) + InventoryHelper.Doobers!.GetCount(item);

    public static void Check(GameDriver game, Action give, Func<object> look)
    {
        // Closes all windows, as some celebrations wait until none is open.
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        var moments = new List<object> { look() };
        give();
        for (var left = 2000; left > 0; left--)
        {
            game.Run(1f / 60f);
            if (moments.Contains(look()))
                continue;
            moments.Add(look());
            left = 300;
        }
        Assert.True(moments.Count == 2, string.Join(Environment.NewLine, moments));
    }
}
