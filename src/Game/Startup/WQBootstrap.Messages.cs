namespace Shopvane;

public sealed partial class WQBootstrap
{
    private const float PartOfScreen = 0.2f, FontSize = 15f;

    private readonly List<string> messageQueue = [];

    /// <summary>Writes a line over the loading screen. One that begins with a carriage return replaces the last line.</summary>
    [Callable]
    public void AppendMessage(string message)
    {
        var replaces = message.StartsWith('\r');
        if (replaces && messageQueue.Count > 0)
            messageQueue.RemoveAt(messageQueue.Count - 1);
        messageQueue.Add(replaces ? message[1..] : message);
    }

    /// <summary>Draws the newest messages, as many as fit into a fifth of the screen.</summary>
    public override void OnGui(Gui gui)
    {
        if (messageQueue.Count == 0)
            return;
        gui.FontSize = FontSize;
        var text = string.Join('\n', messageQueue);
        while (messageQueue.Count > 1 && gui.TextHeight(text, Screen.UnitWidth) > Screen.UnitHeight * PartOfScreen)
        {
            messageQueue.RemoveAt(0);
            text = string.Join('\n', messageQueue);
        }
        gui.Label(new Rect(0f, 0f, Screen.UnitWidth, gui.TextHeight(text, Screen.UnitWidth)), text);
    }
}
