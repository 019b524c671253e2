namespace Shopvane;

/// <summary>The player's level with the way to the next one, and marks where gifts lie on it.</summary>
public class HudXpDisplay : WQHudResourceDisplay
{
    private const float ToastSeconds = 3f;

    public Label? LevelLabel;
    public Slider? XpProgressBar;

    /// <summary>The bar's width in the container's units.</summary>
    public float NotchWidth;

    public SceneObject? NotchContainer;
    public SceneObject? NotchTemplate;

    private int _lastLevel, _xpToNextLevel;
    private ProtoLevel? nextProtoLevel;

    public override int tweenedAmount
    {
        get => Amount;
        set
        {
            Amount = value;
            if (WQProtoDatabase.GetProtoLevelForXp(value) is not { } current)
                return;
            nextProtoLevel = WQProtoDatabase.All<ProtoLevel>().FirstOrDefault(level => level.xpRequirement > value);
            LevelLabel.Write($"{current.level}");
            var (from, to) = nextProtoLevel is { } next ? (current.xpRequirement, next.xpRequirement) : WayToFeast(current, value);
            ShowProgress(value - from, to - from);
            if (current.level != _lastLevel && MidLevelManager.MidLevelPopupEnabled())
            {
                MarkGifts(current);
                _lastLevel = current.level;
            }
        }
    }

    /// <summary>Called by a tap on the bar. Tells what the next level will bring.</summary>
    [Callable]
    public void OnClick()
    {
        var missing = LocaleFormatter.formatNumber(_xpToNextLevel);
        if (nextProtoLevel is not { } next)
        {
            var text = _xpToNextLevel > 0 ? VLoc.T2("Dialogs", "HUD_XPTopFeast", "xp", missing) : VLoc.T("Dialogs", "HUD_XPTop");
            ToasterHelper.ShowInfoToaster(text ?? "", ToastSeconds);
            return;
        }
        var unlocked = PlayerManager.GetUnlockedItemsToShowOnLevelUp(next.level);
        if (MidLevelManager.MidLevelPopupEnabled() && ShowRewards(next, unlocked))
            return;
        if (!MidLevelManager.MidLevelPopupEnabled() && unlocked.Count > 0)
        {
            var text = VLoc.T2("Dialogs", "HUD_XPToasterItem", "level", next.level, "xp", missing, "item", ((ProtoData)unlocked[0]).GetItemName());
            ToasterHelper.ShowInfoToaster(text ?? "", ToastSeconds, customIcon: unlocked[0].marketIcon ?? "");
            return;
        }
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "HUD_XPToaster", "level", next.level, "xp", missing) ?? "", ToastSeconds);
    }

    protected override void Register() { }

    /// <summary>The experience of the last feast and of the next one. At the top level it leads from feast to feast.</summary>
    private static (int From, int? To) WayToFeast(ProtoLevel top, int xp)
    {
        var feasts = WQProtoDatabase.All<ProtoCustomMidLevelDialog>().Select(static gift => gift.xpRequirement);
        var last = feasts.Where(at => at > top.xpRequirement && at <= xp).Append(top.xpRequirement).Max();
        return (last, MidLevelManager.FindNextProtoData(xp)?.xpRequirement);
    }

    private void ShowProgress(int progress, int? span)
    {
        _xpToNextLevel = span - progress ?? 0;
        ShowWay(XpProgressBar, progress, span);
        AmountLabel.Alive()?.Owner.Show(span is not null);
    }

    private void MarkGifts(ProtoLevel current)
    {
        if (NotchContainer == null || NotchTemplate == null)
            return;
        UIHelper.RemoveAllChildren(NotchContainer);
        var upper = nextProtoLevel?.xpRequirement - 1 ?? current.xpRequirement;
        foreach (var gift in WQProtoDatabase.All<ProtoCustomMidLevelDialog>())
        {
            if (gift.xpRequirement < current.xpRequirement || gift.xpRequirement > upper)
                continue;
            // At the top level there is no next one, and so no distance to divide by.
            var share = upper == current.xpRequirement ? 0f : (gift.xpRequirement - current.xpRequirement) / (float)(upper - current.xpRequirement);
            var notch = UIHelper.AddChild(NotchContainer, NotchTemplate);
            notch.LocalPosition = new Vector3(share * NotchWidth, 0f, -1f);
        }
    }

    private bool ShowRewards(ProtoLevel next, List<IProtoMarketItem> unlocked)
    {
        var levelRewards = new List<KeyValuePair<string, int>>();
        foreach (var item in unlocked)
            if (!string.IsNullOrEmpty(item.marketIcon))
                levelRewards.Add(new(item.marketIcon, 0));
        var giftRewards = new List<KeyValuePair<string, int>>();
        var giftAt = Amount + _xpToNextLevel;
        if (MidLevelManager.FindNextProtoData(Amount) is { } gift && gift.xpRequirement <= next.xpRequirement)
        {
            giftAt = gift.xpRequirement;
            foreach (var (id, count) in MidLevelManager.PeekRewards(gift))
                if (ItemManager.Instance?.GetItem(id)?.icon is { Length: > 0 } icon)
                    giftRewards.Add(new(icon, count));
        }
        if (levelRewards.Count == 0 && giftRewards.Count == 0)
            return false;
        var tokens = new OrderedMap
        {
            ["level"] = $"{next.level}",
            ["xp"] = $"{next.xpRequirement - Amount}",
            ["midlevelxp"] = $"{giftAt - Amount}",
        };
        ToasterHelper.ShowXpToaster(tokens, ToastSeconds, levelRewards, giftRewards);
        return true;
    }
}
