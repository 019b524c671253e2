namespace Shopvane;

/// <summary>The car in which stars come and go. It is made for the first visit and waits out of sight between visits.</summary>
public class StarNpcCarController : Component
{
    private static StarNpcCarController? _instance;

    /// <summary>Where the car comes from, where it stops, and where it goes, on the market's ground.</summary>
    public Vector3 from, stop, to;
    public float seconds = 2.4f;

    public string carInAudio = "sndTruckStart";
    public string carOutAudio = "sndTruckStart";

    public static StarNpcCarController instance
    {
        get
        {
            if (_instance == null)
                _instance = SuperMarket.Instance!.GenNpc(WQAssetManager.Load<StarNpcCarController>("supermarket/StarCarController")!);
            return _instance;
        }
    }

    public void PlayCarIn(Action call)
    {
        Owner.LocalPosition = from;
        Owner.Active = true;
        Tween.Position(Owner, stop, seconds).With(Ease.OutQuad).Then(call);
        WQSoundManager.Instance?.PlaySoundEvent(carInAudio);
        WQSoundManager.Instance?.PlaySoundEvent("StarNpcIncomming");
    }

    public void PlayCarOut(Action call)
    {
        WQSoundManager.Instance?.PlaySoundEvent(carOutAudio);
        Tween.Position(Owner, to, seconds).With(Ease.InQuad).Then(() =>
        {
            Owner.Active = false;
            call();
        });
    }
}
