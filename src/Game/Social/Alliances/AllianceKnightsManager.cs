namespace Shopvane;

/// <summary>Knights on loan.</summary>
public static class AllianceKnightsManager
{
    /// <summary>A knight drives up and rests on the hay. While another one is on the way it is simply there.</summary>
    /// <param name="owner">Whose it is; "0" for nobody.</param>
    public static void Receive(string protoId, string owner = "0", string? name = null, string? picture = null)
    {
        if (IntroduceFarmHand.IsRunning())
        {
            Spawn(protoId);
            return;
        }
        PlayAnimationAction.AnimationComplete += Spawn;
        if (!IntroduceFarmHand.StartIntroduceFarmHand(protoId, IntroduceFarmHand.HeroSource.SOCIAL))
            Spawn(protoId);

        void Spawn(string id)
        {
            if (id != protoId)
                return;
            PlayAnimationAction.AnimationComplete -= Spawn;
            HeroManager.Instance?.SpawnAndRegisterVisitingHero(protoId, owner, WQTime.CurrentUnix() + AllianceManager.KnightVisitDurationSeconds, name, picture);
            WQGameManager.RequestSaveUserBlob();
        }
    }
}
