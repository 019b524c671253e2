namespace Shopvane;

/// <summary>Tells which praise level opens something.</summary>
public class UnlockToaster : DescriptionToaster
{
    public Label? lvText;

    public static UnlockToaster? Instance { get; private set; }

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }

    public void SetLv(int level) => lvText.Write($"{level}");
}
