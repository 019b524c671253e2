namespace Shopvane.DebuggingTests;

public sealed class DebugConsoleTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static WQDebugConsole Console => WQDebugConsole.Instance;

    [Fact]
    public void CommandsIgnoreCaseAndAreLoggedAsTyped()
    {
        var heard = new List<string>();
        WQDebugConsole.RegisterCommand("Greet", words => heard.AddRange(words));
        WQDebugConsole.RegisterCommand("GREET", _ => heard.Add("second"));
        WQDebugConsole.Clear();
        Console.EvalInputString("GREET  Ann");
        Console.EvalInputString("");
        WQDebugConsole.Log("pink", new Color(1f, 0f, 0.5f));
        Assert.Equal(["", "ann"], heard);
        Assert.Equal(
            ">> [command]GREET  Ann[/command]\n>> [system]***Unknown Command***[/system]\n"
            + ">> [customColor(RGBA(1.000, 0.000, 0.500, 1.000))]pink[/customColor(RGBA(1.000, 0.000, 0.500, 1.000))]\n", Console.CopyText());
        WQDebugConsole.UnRegisterCommand("gReEt");
        Assert.NotNull(Console.Run("greet"));
    }

    [Fact]
    public void ConsoleCommandsSetLevelsItemsTimeAndQuests()
    {
        Do("level 12");
        game.Run(0.5f);
        Assert.Equal(12, InventoryHelper.CountOf("level"));
        Do("level 3");
        game.Run(0.5f);
        Assert.Equal(3, InventoryHelper.CountOf("level"));
        Do("praise 5");
        Assert.Equal(5, SuperMarketMgr.Instance.curPriseLevel);

        var gems = InventoryHelper.CountOf("key");
        Do("give KEY 7");
        Assert.Equal(gems + 7, InventoryHelper.CountOf("key"));
        var now = WQTime.CurrentUnix();
        Do("later 1d2h");
        Assert.Equal(26 * 3600, WQTime.CurrentUnix() - now);
        Do("rush");
        Assert.Equal(MarketMode.Burst, SuperMarket.Mode());
        Do("quest qst_first_wheat");
        Assert.Equal(ProtoQuestState.Active, WQQuestManager.Instance!.GetState("QST_First_Wheat"));
        Do("finish qst_first_wheat");
        Assert.Equal(ProtoQuestState.Complete, WQQuestManager.Instance!.GetState("QST_First_Wheat"));

        Assert.NotNull(Console.Run("give nothing-known"));
        Assert.NotNull(Console.Run("level high"));
        Assert.NotNull(Console.Run("quest"));

        static void Do(string line) => Assert.Null(Console.Run(line));
    }
}
