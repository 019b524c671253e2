using System.Globalization;

namespace Shopvane;

/// <summary>The market's letter box: whoever parks sends the coins by mail.</summary>
public class MailSystemServerManager : SavedComponent
{
    public static MailSystemServerManager? Instance { get; private set; }

    /// <summary>A letter has come or was taken out.</summary>
    public static event Action? MailsChanged;

    /// <summary>The oldest first.</summary>
    [Runtime] public List<MailData> lstMailDatas = [];

    /// <summary>Few look into the garage each day: the book tells what parked cars have earned.</summary>
    public static IEnumerable<Deed> Deeds() => Instance is { lstMailDatas: { Count: > 0 } letters } mails
        ? [new Deed("parking", "parking", VLoc.T("Market", "CarsHaveEarned") ?? "", 1, 1)
        {
            Rewards = [("coin", letters.Sum(static mail => mail.count))],
            Collect = place => MarketRewardsManager.ShowRewards("coin", mails.MailAll(), place),
        }]
        : [];

    public override void Attached() => Instance = this;

    /// <summary>A neighbour's car has stood in the player's bay as long as it can.</summary>
    public void ParkEarn(Car car, Park park) =>
        Post(EnumMailType.PARK, park.GetParkEarn(car.parkTimeMax), GameText.Of("CarLandingAwardDescriber", park.CarOwner, car.Conf.name));

    /// <summary>The player's car comes home from a neighbour.</summary>
    public void CarEarn(Car car) => Post(EnumMailType.CAR, car.GetCarEarn(car.parkTimeMax), GameText.Of("CarAwardDescriber", car.Conf.name));

    /// <summary>The coins of a letter; 0 when somebody took them before.</summary>
    public int MailOne(MailData mail)
    {
        if (!lstMailDatas.Remove(mail))
            return 0;
        Changed();
        return mail.count;
    }

    public int MailAll()
    {
        var coins = lstMailDatas.Sum(static mail => mail.count);
        lstMailDatas.Clear();
        Changed();
        return coins;
    }

    protected override void Exchange(SavedFields fields) => fields.Records("Market_MailDatas", lstMailDatas, static (_, place) => $"{place}");

    /// <summary>One letter for each car and neighbour, with the sum of its visits.</summary>
    private void Post(EnumMailType type, int coins, string text)
    {
        if (lstMailDatas.Find(mail => mail.type == type && mail.msg == text) is { } same)
        {
            coins += same.count;
            lstMailDatas.Remove(same);
        }
        var now = Clock.LocalNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        lstMailDatas.Add(new MailData { type = type, time = now, count = coins, msg = text });
        Changed();
    }

    private static void Changed()
    {
        MailsChanged?.Invoke();
        WQGameManager.RequestSaveUserBlob();
    }
}
