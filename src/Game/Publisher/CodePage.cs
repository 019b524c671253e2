namespace Shopvane;

/// <summary>Where the number below somebody's code is typed in.</summary>
public class CodePage : Component
{
    private Action<string>? answer;

    public TextField number;

    public void Setup(Action<string> heard) => answer = heard;

    [Callable]
    public void OnRead()
    {
        answer?.Invoke(Json.Write(new OrderedMap { ["status"] = 1, ["fuid"] = number.Text.Replace(" ", "") }));
        WQUIManager.CloseDialog(Owner);
    }
}
