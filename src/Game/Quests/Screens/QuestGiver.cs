namespace Shopvane;

/// <summary>Shows who gives a quest.</summary>
public static class QuestGiver
{
    /// <param name="gesture">The clip that the giver plays, if there is one.</param>
    public static void Show(ProtoQuest quest, SceneObject? container, string? gesture)
    {
        if (container == null)
            return;
        UIHelper.RemoveAllChildren(container);
        if (GameCenter.Instance is { ShowBtUI: 0 })
        {
            UIHelper.AddChild(container, Assets.Load<SceneObject>("quests/cheering-giver")!);
            return;
        }
        var visual = UIHelper.AttachSpeaker(container, quest.giverName ?? "");
        if (!string.IsNullOrEmpty(gesture) && visual.Alive()?.Get<Animation>() is { } player)
            player.CrossFade(gesture);
    }

    public static string? NameOf(ProtoQuest quest) => WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(quest.giverName)?.GetItemTitle();
}
