namespace Shopvane;

/// <summary>The dialog in which the player types the number below another player's code.</summary>
public class CodePage : Component
{
    private Action<string>? answer;

    public TextField number;

    public void Setup(Action<string> heard) => answer = heard;

    public override void Start() => number.Enter();

    [Callable]
    public void OnRead()
    {
        answer?.Invoke(Json.Write(new OrderedMap { ["status"] = 1, ["fuid"] = number.Text.Replace(" ", "") }));
        WQUIManager.CloseDialog(Owner);
    }
}
