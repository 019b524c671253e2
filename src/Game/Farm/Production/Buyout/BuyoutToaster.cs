namespace Shopvane;

/// <summary>Tells what is missing in one or two lines, and sells it at the press of a price.</summary>
public class BuyoutToaster : Component
{
    [Authored]
    private Label? _topLineLabel;

    [Authored]
    private Label? _bottomLineLabel;

    /// <summary>Shown in place of the two lines.</summary>
    [Authored]
    private Label? _centerLineLabel;

    [Authored]
    private Label? _buyButtonLabel;

    private bool _clicked;

    private Func<int> _price = null!;

    [Runtime]
    public Action? callback;

    public string TopLine
    {
        get => Read(_topLineLabel);
        set => Show(_topLineLabel, value);
    }

    public string BottomLine
    {
        get => Read(_bottomLineLabel);
        set => Show(_bottomLineLabel, value);
    }

    public string CenterLine
    {
        get => Read(_centerLineLabel);
        set
        {
            if (_centerLineLabel == null)
                return;
            Hide(_topLineLabel);
            Hide(_bottomLineLabel);
            _centerLineLabel.Text = value;
            _centerLineLabel.Owner.Active = true;
        }
    }

    /// <param name="price">The price in gems. It falls when something of what is missing comes in while the player thinks.</param>
    /// <param name="buy">Called when the player buys.</param>
    public void Offer(Func<int> price, Action? buy)
    {
        (_price, callback) = (price, buy);
        ShowPrice();
    }

    public override void Start() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    /// <summary>Buys only once, however often the button is pressed.</summary>
    [Callable]
    public void OnBuyButtonClick()
    {
        if (_clicked)
            return;
        _clicked = true;
        // The price that is paid stays while the notice closes.
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        callback?.Invoke();
        WQUIManager.CloseDialog(Owner);
    }

    private void OnResourceChanged(string inventory, string item, int count, int delta, bool allowMaxOverflow) => ShowPrice();

    private void ShowPrice() => _buyButtonLabel.Write(LocaleFormatter.formatNumber(_price(), "number"));

    private void Show(Label? label, string text)
    {
        if (label == null)
            return;
        Hide(_centerLineLabel);
        label.Text = text;
        label.Owner.Active = true;
    }

    private static void Hide(Label? label)
    {
        if (label != null)
            label.Owner.Active = false;
    }

    private static string Read(Label? label) => label.Alive()?.Text ?? "";
}
