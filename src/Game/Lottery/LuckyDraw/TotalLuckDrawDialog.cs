namespace Shopvane;

/// <summary>Lucky machines side by side on a strip, of which the player sees one page at a time.</summary>
public class TotalLuckDrawDialog : Component, IHardwareBackButtonHandler
{
    private const float SecondsToTurn = 0.3f, BesideAlpha = 0.5f;

    /// <summary>The strip, whose children are the pages.</summary>
    public SceneObject dragPanel;

    /// <summary>An object as wide as a page.</summary>
    public SceneObject BG;

    public SceneObject? ButtonNext, ButtonLast;

    /// <summary>A mark for each page.</summary>
    public Grid? dots;

    private Tween? turn;

    /// <summary>The number of the page in view, from 1.</summary>
    public int index { get; private set; } = 1;

    private bool IsDrawing => Owner.GetAllInChildren<LuckDrawDialog>().Exists(static machine => machine.IsDrawing);

    public override void Start() => ShowButtons();

    [Callable]
    public void OnClickNext() => Turn(1);

    [Callable]
    public void OnClickLast() => Turn(-1);

    [Callable]
    public void OnClose()
    {
        if (!IsDrawing)
            WQUIManager.CloseDialog(Owner);
    }

    /// <summary>Stays open while a machine shakes, so that the player sees what was drawn.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.CloseDialogInEngine = !IsDrawing;

    /// <summary>Turns a page. A finger that goes to the right brings the page before. False if there is none, or one is still turning.</summary>
    public bool Swipe(float way) => way != 0f && Turn(way > 0f ? -1 : 1);

    private bool Turn(int pages)
    {
        var page = index + pages;
        if (turn is { IsRunning: true } || page < 1 || page > dragPanel.Children.Count)
            return false;
        index = page;
        ShowButtons();
        turn = Tween.Position(dragPanel, dragPanel.LocalPosition with { X = -BG.LocalScale.X * (page - 1) }, SecondsToTurn);
        return true;
    }

    private void ShowButtons()
    {
        ButtonLast.Show(index > 1);
        ButtonNext.Show(index < dragPanel.Children.Count);
        for (var i = 0; i < dragPanel.Children.Count; i++)
            dragPanel.Children[i].GetOrAdd<Panel>().alpha = i == index - 1 ? 1f : BesideAlpha;
        if (dots != null)
            dots.Fill<Sprite, int>(Enumerable.Range(1, dragPanel.Children.Count), (dot, page) => dot.SpriteName = page == index ? "page-mark-on" : "page-mark");
    }
}
