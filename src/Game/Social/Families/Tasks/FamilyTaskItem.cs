using QXGame;

namespace QXFamily;

/// <summary>One task of the day, with what it brings and how often the player can still help.</summary>
public class FamilyTaskItem : Component
{
    public Sprite duringSprite;
    public Label itemLabel, descLabel, jindu, ketijiao;
    public Slider slider;
    public Sprite bar;
    public SceneObject handIn, go, guide, finish;

    /// <summary>Grey while the player has nothing to hand in; a touch then tells how to get it.</summary>
    public Sprite handInLook;
    public Label handInWord;

    /// <summary>What one piece brings: pictures and amounts.</summary>
    public Sprite[] rewardIcons = [];
    public Label[] rewardAmounts = [];

    private FamilyTask task;
    private FamilyTaskConf conf;

    public void SetUp(FamilyTask shown)
    {
        task = shown;
        conf = FamilyConfManager.getTaskConf(shown.taskType) ?? new FamilyTaskConf { taskType = TaskType.NONE };
        duringSprite.SetSpriteToFit(conf.icon);
        (itemLabel.Text, descLabel.Text, jindu.Text) = (conf.Name, VLoc.T("Dialogs", conf.desc) ?? "", $"{shown.currentNum}/{shown.sumNum}");
        slider.Value = shown.sumNum > 0 ? (float)shown.currentNum / shown.sumNum : 1f;
        bar.SpriteName = shown.IsDone ? "bar-green" : "bar-blue";
        var isGood = conf.taskType == TaskType.COMMON;
        handIn.Active = isGood && !shown.IsDone;
        handInLook.gray = handInWord.gray = isGood && InventoryHelper.CountOf(conf.itemName) < 1;
        go.Active = !isGood && !shown.IsDone;
        guide.Active = isGood && !shown.IsDone;
        finish.Active = shown.IsDone;
        ketijiao.Text = shown.IsDone ? "" : VLoc.T2("Dialogs", "Family_LeftForYou", "count", shown.numPersubmit) ?? "";
        Prize.ShowAll(conf.Rewards, rewardIcons, rewardAmounts);
    }

    [Callable]
    public void Submit()
    {
        if (task.numPersubmit == 0)
            ToasterHelper.ShowInfoToaster(GameText.Of("task_enough", conf.Name), 1.5f);
        else if (InventoryHelper.CountOf(conf.itemName) < 1)
            WQUIManager.Instance?.OpenCustomDialog<FamilyTaskItemOutToaster>()?.SetData(conf, task, this);
        else
            FamilyHandIn.Send(task, conf.itemName, 1, duringSprite);
    }

    /// <summary>Leads to a friend's tree or to the small animals, where the task is done.</summary>
    [Callable]
    public void Go()
    {
        if (task.numPersubmit == 0)
        {
            ToasterHelper.ShowInfoToaster(GameText.Of(conf.taskType == TaskType.TREE ? "task_raids_enough" : "task_care_enough", conf.Name), 1.5f);
            return;
        }
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        if (conf.taskType != TaskType.TREE)
            ZaziZazuManager.Enter();
        else if (MoneyTreeManager.Instance?.CanStealVash() == true)
            Haoyou.Visit(FriendInfo.GetNPCInfo());
        else
            // Mara's tree takes half a day to bear again. The list of friends shows where else something is ripe.
            OnTheFarm.Go(static () => WQUIManager.Instance?.OpenCustomDialog<Haoyou>());
    }

    /// <summary>Shows where the good comes from.</summary>
    [Callable]
    public void OnHelpClick() => TuJianDialog.Open(conf.itemName);
}
