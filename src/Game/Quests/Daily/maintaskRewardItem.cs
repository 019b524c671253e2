namespace Shopvane;

/// <summary>One reward on a task or errand.</summary>
public class maintaskRewardItem : Component
{
    /// <summary>The size of a piece of the golden vane: the great treasure must not look like small change.</summary>
    public const float PieceOfVaneScale = 1.8f;

    public Sprite iconSP;
    public Label amount;

    public void SetUp(MainTaskReward reward)
    {
        iconSP.SetSpriteToFit(Prize.IconOf(reward.name));
        iconSP.Get<ItemTooltip>()?.Item = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(reward.name);
        var isPieceOfVane = QuestButton.IsPieceOfVane(reward.name);
        Owner.LocalScale = new Vector3(isPieceOfVane ? PieceOfVaneScale : 1f);
        amount.Text = isPieceOfVane ? "" : LocaleFormatter.formatNumber(reward.num);
    }
}
