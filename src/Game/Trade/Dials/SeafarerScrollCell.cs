using System.Globalization;

namespace Shopvane;

/// <summary>A number between two buttons, which can also be typed. Its owner decides what is possible.</summary>
public class SeafarerScrollCell : Component
{
    public SeafarerScrollButton UpArrow, DownArrow;
    public TextField ValueInput;

    private int currentValue, scale = 1;

    /// <summary>Turns the wanted number into one that is possible.</summary>
    [Runtime] public Func<int, int>? CheckValue { get; set; }

    /// <summary>Called after each change with the wanted number and the one that it became.</summary>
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

    /// <summary>The number that is shown for a value of 1.</summary>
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
        ValueInput.OnLeft = TakeTyped;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public void EnableUIButtons(bool enabled)
    {
        foreach (var touched in new[] { UpArrow.Owner, DownArrow.Owner, ValueInput.Owner })
            touched.Get<BoxCollider>()!.Enabled = enabled;
    }

    /// <summary>
    /// Corrects the number if it isn't possible any more, as that may depend on the stock. Otherwise it stays as it is, as the player may be typing.
    /// </summary>
    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (CheckValue is not null && CheckValue(currentValue) != currentValue)
            Value = currentValue;
    }

    /// <summary>Takes the number that was typed. Any other text changes nothing.</summary>
    private void TakeTyped(string text)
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
