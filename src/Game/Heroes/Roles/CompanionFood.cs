namespace Shopvane;

/// <summary>A dish that a companion likes. It comes from the player's own stock, or else costs gems.</summary>
public class CompanionFood : Component
{
    public Sprite icon;
    public Label amount;

    /// <summary>Shown before the amount while the dish costs gems.</summary>
    public SceneObject gems;

    private JueseEnum companion;
    private string item = "";
    private int mood, price;

    public void Setup(JueseEnum companion, (string Item, int Mood, int Gems) food)
    {
        this.companion = companion;
        item = food.Item;
        mood = food.Mood;
        price = food.Gems;
        icon.SetSpriteToFit(Currency.IconOf(item));
        var owned = InventoryHelper.CountOf(item);
        gems.Active = owned == 0;
        amount.Text = owned > 0 ? $"×{owned}" : $"{price}";
    }

    [Callable]
    public void OnFeed()
    {
        if (InventoryHelper.CountOf(item) == 0)
            GemPurchase.Offer(price, "JueseUpDialog", "feed", "jueseUpDialog", IsHungry, Eat);
        else if (IsHungry())
        {
            InventoryHelper.Currency!.Remove(item, 1, "feed");
            // The next one costs gems, and a player who feeds in a hurry hasn't read that yet.
            if (InventoryHelper.CountOf(item) == 0)
                Button.Clicked?.Renew();
            Eat();
        }
    }

    private bool IsHungry()
    {
        var isHungry = JueseDataManager.MoodOf(companion) < JueseDataManager.BestMood;
        if (!isHungry)
            JueseUpDialog.Instance?.Say("Happy");
        return isHungry;
    }

    private void Eat()
    {
        JueseDataManager.Cheer(companion, mood);
        WQEngineNotifications.RaiseSound("sndFeed");
        JueseUpDialog.Instance?.Refresh();
        JueseUpDialog.Instance?.Say("Happy");
    }
}
