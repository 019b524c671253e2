/*
 * Checks two paths by which input finds its receiver: the stack of game states with its enter and
 * exit calls, and the chain of callbacks behind the back key. The states write to one shared log,
 * so the expected lists fix the order of calls across states and not just within one.
 */
namespace Shopvane.FrameworkTests;

public sealed class GameStateTests : GameTest
{
    private readonly WQGameStateManager states;
    private readonly WQTouchManager touch;
    private readonly List<string> log = [];

    public GameStateTests()
    {
        states = new SceneObject("GameStates").Add<WQGameStateManager>();
        touch = new SceneObject("Touch").Add<WQTouchManager>();
    }

    [Fact]
    public void TheTopmostGameStateReceivesTheGestures()
    {
        var (standing, a, b) = (Make("standing"), Make("a"), Make("b"));
        states.defaultGameState = standing;
        states.PushGameState(a);
        states.PushGameState(b);
        Assert.Equal(["+standing", "-standing", "+a", "-a", "+b"], log);
        Assert.Same(b, touch.CurrentListener);

        // PopGameState refuses a because b is on top. RemoveStateFromStack takes a out from below
        // b and still calls its OnExitState, hence the second "-a" in the log.
        Assert.Null(states.PopGameState(a));
        Assert.Same(a, states.RemoveStateFromStack(a));
        Assert.True(states.IsStateInStack(standing) && !states.IsStateInStack(a));
        Assert.Same(b, states.PopGameState());
        Frames();
        // A popped state is destroyed, a removed one survives. The variable b still holds a
        // reference; the engine's own == reports a destroyed object as null.
        Assert.True(b == null && a != null);
        Assert.Same(standing, touch.CurrentListener);
        Assert.Equal(["-a", "-b", "+standing"], log[5..]);
        Assert.Equal(1, standing.Setups);
    }

    [Fact]
    public void TheBackKeyClosesOpenWindowsBeforeItLeavesTheGame()
    {
        var keys = WQHardware.Singleton;
        var pressed = new List<string>();
        keys.RespondToBackButton();
        keys.BackButtonExitCallback = () => pressed.Add("exit");
        // While nothing has been pressed this returns true, which uses up the key press before the
        // exit callback is reached.
        keys.DismissUICallback = () => pressed.Count == 0;
        keys.RespondToBackButton();
        Assert.Empty(pressed);
        keys.DismissUICallback = null;
        keys.RespondToBackButton();
        keys.BackButtonStartCallback = () => pressed.Add("first");
        keys.RespondToBackButton();
        keys.BackButtonEnabledCallback = () => false;
        keys.RespondToBackButton();
        Assert.Equal(["exit", "first"], pressed);
    }

    private RecordedState Make(string name)
    {
        var made = new SceneObject(name).Add<RecordedState>();
        made.Log = log;
        return made;
    }
}

public sealed class RecordedState : WQGameState
{
    public List<string> Log = [];

    public int Setups { get; private set; }

    public override void OnEnterState()
    {
        Log.Add("+" + Owner.Name);
        base.OnEnterState();
    }

    public override void OnExitState() => Log.Add("-" + Owner.Name);

    public override void Setup() => Setups++;
}
