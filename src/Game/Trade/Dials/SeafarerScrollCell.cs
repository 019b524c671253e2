using System.Globalization;

namespace Shopvane;

/// <summary>A number between two buttons, which can also be typed. Its owner says what is possible.</summary>
public class SeafarerScrollCell : Component
{
    public SeafarerScrollButton UpArrow, DownArrow;
    public TextField ValueInput;

    private int currentValue, scale = 1;

    /// <summary>From the wanted number to the one that is possible.</summary>
    [Runtime] public Func<int, int>? CheckValue { get; set; }

    /// <summary>Gets both after each change.</summary>
    [Runtime] public Action<int, int>? CommitValue { get; set; }

    [Runtime]
    public int Value
    {
        get => currentValue;
        set
        {
            currentValue = CheckValue?.Invoke(value) ?? value;
            CommitValue?.Invoke(value, currentValue);
            Show();
        }
    }

    /// <summary>What is shown for one.</summary>
    [Runtime]
    public int Scale
    {
        get => scale;
        set
        {
            scale = value;
            Show();
        }
    }

    public override void Awake()
    {
        (UpArrow.OnActivateMethod, DownArrow.OnActivateMethod) = (Step, by => Step(-by));
        ValueInput.OnSubmitted = OnSubmit;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public void EnableUIButtons(bool enabled)
    {
        foreach (var touched in new[] { UpArrow.Owner, DownArrow.Owner, ValueInput.Owner })
            touched.Get<BoxCollider>()!.Enabled = enabled;
    }

    /// <summary>What is possible may depend on the stock. Else the number stays as it is: the player may be typing.</summary>
    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (CheckValue is not null && CheckValue(currentValue) != currentValue)
            Value = currentValue;
    }

    /// <summary>What is no number changes nothing.</summary>
    private void OnSubmit(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var typed))
            Value = typed / Math.Max(1, scale);
        else
            Show();
    }

    private bool Step(int by)
    {
        var before = currentValue;
        Value += by;
        return currentValue != before;
    }

    private void Show() => ValueInput.Text = $"{scale * currentValue}";
}
