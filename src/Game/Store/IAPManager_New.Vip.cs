using System.Globalization;

namespace Shopvane;

/// <summary>The VIP level: it follows from all that was ever spent, and never falls.</summary>
public static partial class IAPManager_New
{
    private const string Total = "QxRecharge", Level = "QxVip", OfDay = "QxDayCharge", DayFormat = "yyyy-MM-dd";

    private static readonly VipPrivilege NoVip = new();
    private static readonly PerRun<List<VipPrivilege>> Vips = new(static () => ShopTables.Read<VipPrivilege>("Asset_Vip", "Vips>0>Vip"));

    /// <summary>Level 0 first.</summary>
    public static IReadOnlyList<VipPrivilege> VipPrivilegeList => Vips.Value;

    /// <summary>In whole units of money.</summary>
    public static int RechargeCount => Prefs.GetInt(Total);

    public static int CurVipLevel => Prefs.GetInt(Level);

    public static VipPrivilege CurVip => Vips.Value.Count == 0 ? NoVip : Vips.Value[Math.Clamp(CurVipLevel, 0, Vips.Value.Count - 1)];

    private static string Today => Clock.LocalNow.ToString(DayFormat, CultureInfo.InvariantCulture);

    public static int CurVipForRecharge(int total) => Vips.Value.TakeWhile(row => total >= row.recharge).LastOrDefault()?.level ?? 0;

    /// <summary>So much more was spent.</summary>
    public static void Recharge(int money)
    {
        var before = CurVipLevel;
        Prefs.SetInt(Total, RechargeCount + money);
        Prefs.SetInt(Level, Math.Max(before, CurVipForRecharge(RechargeCount)));
        Prefs.SetString(OfDay, $"{Today};{GetDayCharge() + money}");
        GameCenter.Sdk?.setPlayerTotalPrice(RechargeCount);
        GameCenter.Sdk?.setPlayerDayCharge(GetDayCharge());
        if (CurVipLevel == before)
            return;
        UnlockRoleForVip();
        IconManager.UpdatePlayerHead?.Invoke();
        var reached = CurVip;
        Attention.WhenFree(() =>
        {
            // Whoever has risen on meanwhile celebrates that.
            if (reached == CurVip)
                ToasterHelper.ShowNews(
                    VLoc.T("Dialogs", "Shop_VipNew") ?? "", () => WQUIManager.Instance?.OpenCustomDialog<UnLockRoleDialog>()?.SetUp(reached));
        });
    }

    /// <summary>What was spent today.</summary>
    public static int GetDayCharge() =>
        Prefs.GetString(OfDay).Split(';') is [var day, var sum] && day == Today && int.TryParse(sum, CultureInfo.InvariantCulture, out var money) ? money : 0;

    /// <summary>The face of a level that suits the player.</summary>
    public static Icon? FaceOf(VipPrivilege vip) => IconManager.getIconById(vip.model.ElementAtOrDefault((int)GameRegister.PlayerSex));

    /// <summary>The first that brings this face, which is for nobody to buy then; null for none.</summary>
    public static VipPrivilege? LevelWith(Icon face) => Vips.Value.Skip(1).FirstOrDefault(vip => vip.model.Contains(face.id));

    private static void UnlockRoleForVip()
    {
        foreach (var face in Vips.Value.Skip(1).Take(CurVipLevel).SelectMany(static vip => vip.model).Distinct())
            IconManager.getIconById(face)?.IsLock = false;
    }
}
