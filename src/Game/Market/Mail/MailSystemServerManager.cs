using System.Globalization;

namespace Shopvane;

/// <summary>The market's letter box, where the coins that parked cars earn arrive as letters.</summary>
public class MailSystemServerManager : SavedComponent
{
    /// <summary>Raised when a letter has come or was taken out.</summary>
    public static event Action? MailsChanged;

    /// <summary>The letters, the oldest first.</summary>
    [Runtime] public List<MailData> lstMailDatas = [];

    public static MailSystemServerManager? Instance { get; private set; }

    /// <summary>Shows in the book what parked cars have earned, as few players look into the garage every day.</summary>
    public static IEnumerable<Deed> Deeds() => Instance is { lstMailDatas: { Count: > 0 } letters } mails
        ? [new Deed("parking", "parking", VLoc.T("Market", "CarsHaveEarned") ?? "", 1, 1)
        {
            Rewards = [("coin", letters.Sum(static mail => mail.count))],
            Collect = place => MarketRewardsManager.ShowRewards("coin", mails.MailAll(), place),
        }]
        : [];

    public override void Attached() => Instance = this;

    /// <summary>Sends the coins for a neighbour's car that has stood in the player's car park for as long as it may.</summary>
    public void ParkEarn(Car car, Park park) =>
        Post(EnumMailType.PARK, park.GetParkEarn(car.parkTimeMax), GameText.Of("CarLandingAwardDescriber", park.CarOwner, car.Conf.name));

    /// <summary>Sends the coins that the player's car has earned in a neighbour's car park.</summary>
    public void CarEarn(Car car) => Post(EnumMailType.CAR, car.GetCarEarn(car.parkTimeMax), GameText.Of("CarAwardDescriber", car.Conf.name));

    /// <summary>Takes out a letter and returns its coins; 0 when it was already taken.</summary>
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

    /// <summary>Adds a letter. Each car and neighbour has only one, with the coins of all visits.</summary>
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
