namespace Shopvane;

/// <summary>Somebody new drives up to the farm.</summary>
public class IntroduceLocalHero(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        var hero = Data.param1 ?? "";
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(hero) is null)
        {
            _hasStarted = _isComplete = true;
            return;
        }
        var isPart = !string.IsNullOrEmpty(Data.param2);
        WQGameNotifications.AnimationComplete += IntroductionComplete;
        _hasStarted = IntroduceFarmHand.StartIntroduceFarmHand(
            hero, IntroduceFarmHand.HeroSource.FTUE, isPart ? GetInt(Data.param2) : 0, isPart && int.TryParse(Data.param3, out var last) ? last : -1);
        if (!_hasStarted)
            WQGameNotifications.AnimationComplete -= IntroductionComplete;
    }

    public override void ForceComplete()
    {
        WQGameNotifications.AnimationComplete -= IntroductionComplete;
        base.ForceComplete();
    }

    private void IntroductionComplete(string characterName)
    {
        WQGameNotifications.AnimationComplete -= IntroductionComplete;
        _isComplete = true;
        WQGameNotifications.RaiseHeroIntroShown();
    }
}
