namespace Shopvane;

public static class AnimationExtensions
{
    /// <summary>Plays a clip once from its beginning, even if the player doesn't have it yet.</summary>
    public static void PlayOnce(this Animation player, Clip clip, float fade = 0f)
    {
        if (player[clip.Name] == null)
            player.AddClip(clip);
        var state = player[clip.Name]!;
        state.Wrap = ClipWrap.Once;
        state.Time = 0f;
        player.CrossFade(clip.Name, fade);
        if (fade <= 0f)
            player.Sample();
    }
}
