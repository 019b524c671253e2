using System.Globalization;

namespace Shopvane;

/// <summary>The VIP level. It depends on all that was ever spent, and never falls.</summary>
public static partial class IAPManager_New
{
    private const string Total = "QxRecharge", Level = "QxVip", OfDay = "QxDayCharge", DayFormat = "yyyy-MM-dd";

    private static readonly VipPrivilege NoVip = new();
    private static readonly PerRun<List<VipPrivilege>> Vips = new(static () => ShopTables.Read<VipPrivilege>("Asset_Vip", "Vips>0>Vip"));

    /// <summary>All VIP levels, beginning with 0.</summary>
    public static IReadOnlyList<VipPrivilege> VipPrivilegeList => Vips.Value;

    /// <summary>All that was ever spent, in whole units of money.</summary>
    public static int RechargeCount => Prefs.GetInt(Total);

    public static int CurVipLevel => Prefs.GetInt(Level);

    public static VipPrivilege CurVip => Vips.Value.Count == 0 ? NoVip : Vips.Value[Math.Clamp(CurVipLevel, 0, Vips.Value.Count - 1)];

    private static string Today => Clock.LocalNow.ToString(DayFormat, CultureInfo.InvariantCulture);

    public static int CurVipForRecharge(int total) => Vips.Value.TakeWhile(row => total >= row.recharge).LastOrDefault()?.level ?? 0;

    /// <summary>Adds to what was spent, which may bring a new VIP level.</summary>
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
            // A player who has reached yet another level meanwhile celebrates only that.
            if (reached == CurVip)
                ToasterHelper.ShowNews(
                    VLoc.T("Dialogs", "Shop_VipNew") ?? "", () => WQUIManager.Instance?.OpenCustomDialog<UnLockRoleDialog>()?.SetUp(reached));
        });
    }

    /// <summary>What was spent today.</summary>
    public static int GetDayCharge() =>
        Prefs.GetString(OfDay).Split(';') is [var day, var sum] && day == Today && int.TryParse(sum, CultureInfo.InvariantCulture, out var money) ? money : 0;

    /// <summary>The face that a VIP level brings to this player.</summary>
    public static Icon? FaceOf(VipPrivilege vip) => IconManager.getIconById(vip.model.ElementAtOrDefault((int)GameRegister.PlayerSex));

    /// <summary>The first VIP level that brings this face, which then can't be bought; null for none.</summary>
    public static VipPrivilege? LevelWith(Icon face) => Vips.Value.Skip(1).FirstOrDefault(vip => vip.model.Contains(face.id));

    private static void UnlockRoleForVip()
    {
        foreach (var face in Vips.Value.Skip(1).Take(CurVipLevel).SelectMany(static vip => vip.model).Distinct())
            IconManager.getIconById(face)?.IsLock = false;
    }
}
