namespace Shopvane;

/// <summary>Lets the barn show what happens to it.</summary>
public sealed class PlayOnBarnEvent : Component
{
    public Animation target;

    /// <summary>The clips that play for these events; empty for none.</summary>
    public string idleAnim = "", openAnim = "", closeAnim = "", dooberCollectAnim = "";

    public enum EventID
    {
        OpenBarn = 0,
        CloseBarn = 1,
        DooberCollect = 2,
    }

    public static event Action<EventID>? OnBarnEvent;

    public static void RaiseBarnEvent(EventID what) => OnBarnEvent?.Invoke(what);

    public override void Awake() => OnBarnEvent += BarnEventHandler;

    public override void OnDestroy() => OnBarnEvent -= BarnEventHandler;

    public override void Update()
    {
        if (idleAnim.Length > 0 && !target.IsPlaying())
            target.CrossFade(idleAnim);
    }

    private void BarnEventHandler(EventID what)
    {
        var clip = what switch
        {
            EventID.OpenBarn => openAnim,
            EventID.CloseBarn => closeAnim,
            _ => dooberCollectAnim,
        };
        if (clip.Length > 0 && Owner.ActiveInHierarchy)
            target.CrossFade(clip);
    }
}
