/*
 * Shows one inbox message and carries out the player's answer. NotifyPageScript picks the messages
 * with CanShow and calls Setup, which splits the content at "|" into parts; the other members read
 * these through Part and Number, and what a part means depends on the message's type. Most answers
 * end in Remove, which has the page drop the message and fill its list again. A collected reward
 * and an accepted invitation remove the message themselves, as payment or the server's reply hangs
 * on it.
 */
using System.Globalization;
using QXFamily;
using Shopvane.Engine;

namespace Shopvane;

/// <summary>A message in the inbox, with the buttons to answer it.</summary>
public sealed class NotifyItemScript : Component
{
    /// <summary>
    /// The value of part 1 that makes a reward soft currency; other numbers make it hard currency.
    /// A missing or unreadable part counts as 0 and so means coins, too.
    /// </summary>
    private const int Coins = 0;
    private const float ButtonStep = 132f, RewardStep = 186f;

    public Sprite ground, spriteIcon, rewardIcon;
    public SceneObject face, present, reward, visitBtn, acceptBtn, rejectBtn;
    public Label labelName, labelLevel, labelMessage, rewardLabel, acceptLabel;

    private NotifyPageScript notifyPage;
    private FmMessage fmMessage;
    private string[] parts = [];

    private bool IsAboutFamily => fmMessage.type is FmMessage.MSG_TYPE_FAMILY_APPLY or FmMessage.MSG_TYPE_FAMILY_INVITE;
    /// <summary>
    /// Fits only messages about friends and money trees, laid out as name, level, head: "Ann|12|3"
    /// is Ann at level 12 with head 3. Setup shows the visit button for just these two types.
    /// </summary>
    private FriendInfo Sender => new(fmMessage.srcId.ToString(CultureInfo.InvariantCulture), Part(0), Number(2), Number(1), canSteal: false);
    /// <summary>
    /// Math.Abs would throw for int.MinValue, but Number turns that into 0.
    /// </summary>
    private int SystemRewardNum => Math.Abs(Number(2));

    private string RewardKey => Number(1) == Coins ? InventoryHelper.SoftCurrency : InventoryHelper.HardCurrency;

    /// <summary>
    /// The first three types need a name and two numbers, so "Ann|12" is left out. Types outside
    /// the known range are left out as well. Family messages aren't checked for length, which is
    /// why Part and Number must cope with missing parts.
    /// </summary>
    public static bool CanShow(FmMessage message) => message.type switch
    {
        FmMessage.MSG_TYPE_FRIEND or FmMessage.MSG_TYPE_MONEY_TREE or FmMessage.MSG_TYPE_SYSTEM_REWARD => message.content.Split('|').Length >= 3,
        FmMessage.MSG_TYPE_CHAT or FmMessage.MSG_TYPE_RANK => false,
        _ => message.type is > 0 and <= FmMessage.MSG_TYPE_FAMILY_INVITE_RESULT,
    };

    /// <summary>
    /// The fields come first, because IsAboutFamily, SystemRewardNum, Describe and ShowSender all
    /// read them.
    /// </summary>
    public void Setup(FmMessage message, NotifyPageScript page)
    {
        (fmMessage, notifyPage, parts) = (message, page, message.content.Split('|'));
        var isReward = message.type == FmMessage.MSG_TYPE_SYSTEM_REWARD;
        ground.SpriteName = isReward ? "card-selected" : "card";
        face.Active = !isReward;
        present.Active = isReward;
        // A system message with an amount of 0 is mere news: it shows no reward, and OnAccept just
        // removes it.
        reward.Active = isReward && SystemRewardNum > 0;
        visitBtn.Active = message.type is FmMessage.MSG_TYPE_FRIEND or FmMessage.MSG_TYPE_MONEY_TREE;
        rejectBtn.Active = message.type == FmMessage.MSG_TYPE_FRIEND || IsAboutFamily;
        // Depends on which of the reward and the reject button were switched on above, so it must
        // follow them.
        acceptLabel.Text = Text(reward.Active ? "Mail_Collect" : rejectBtn.Active ? "Inbox_Accept" : "Inbox_AllRight");
        // Closes the gap of a hidden reject button. With that button at 300, accept goes to 168,
        // visit to 36 and the reward to -18; without it, accept takes 300, visit 168 and the
        // reward 114. Visit and reward belong to different types, so they don't meet.
        var place = rejectBtn.LocalPosition.X - (rejectBtn.Active ? ButtonStep : 0f);
        acceptBtn.PutAt(place);
        visitBtn.PutAt(place - ButtonStep);
        reward.PutAt(place - RewardStep);
        labelMessage.Text = Describe();
        ShowSender();
        if (!reward.Active)
            return;
        rewardIcon.SetSpriteToFit(Currency.IconOf(RewardKey));
        rewardLabel.Text = "×" + LocaleFormatter.formatNumber(SystemRewardNum);
    }

    /// <summary>Visits the sender's farm.</summary>
    [Callable]
    public void OnVisit() => Haoyou.Visit(Haoyou.friendInfoDic.GetValueOrDefault(Sender.id) ?? Sender);

    /// <summary>Accepts what the message offers. One that needs no answer is removed.</summary>
    [Callable]
    public void OnAccept()
    {
        switch (fmMessage.type)
        {
            case FmMessage.MSG_TYPE_FRIEND:
                // Remove is handed over, not called: AddFriend decides when the message goes.
                Haoyou.AddFriend(this, Sender, Remove);
                break;
            case FmMessage.MSG_TYPE_SYSTEM_REWARD when SystemRewardNum > 0:
                // A second tap doesn't find the message any more, so it is paid once.
                if (NotifyManager.Remove(fmMessage))
                    Prizes.Give(RewardKey, SystemRewardNum, "Inbox", rewardIcon.Owner.Position);
                // Runs even if nothing was paid, so that a row whose message is already gone
                // disappears.
                notifyPage.Refresh();
                break;
            case FmMessage.MSG_TYPE_FAMILY_APPLY or FmMessage.MSG_TYPE_FAMILY_INVITE:
                AnswerFamily(isWelcome: true);
                break;
            // News, money trees and system messages without an amount need no answer.
            default:
                Remove();
                break;
        }
    }

    [Callable]
    public void OnReject()
    {
        if (IsAboutFamily)
        {
            AnswerFamily(isWelcome: false);
            return;
        }
        // The list of friends asks the same question.
        FriendSystemServerManager.Instance?.RefuseOneInvite(fmMessage.srcId);
        Remove();
    }

    private void Remove() => notifyPage.Remove(fmMessage);

    /// <summary>Answers somebody who asks to join, or an invitation. A player who joins a family by that goes there at once.</summary>
    private void AnswerFamily(bool isWelcome)
    {
        // 0 is yes and 1 is no, just as Describe reads the answers of others.
        var answer = isWelcome ? 0 : 1;
        if (fmMessage.type == FmMessage.MSG_TYPE_FAMILY_APPLY)
        {
            // The message is removed right after sending, without waiting for a reply. Offline it
            // has to stay, so that the player can answer later.
            if (!SocketManager.IsOnline())
            {
                Haoyou.Tell(GameText.Of("net_server_failed"));
                return;
            }
            // Only a welcome needs room; refusing works in a full family, too.
            if (isWelcome && !FamilyInfoMgr.Instance.mFamilyInfo.HasRoom)
            {
                // The player may have left the family since.
                Haoyou.Tell(GameText.Of(FamilyInfoMgr.Instance.HasFamily ? "family_full" : "rank_no_family"));
                return;
            }
            var news = $"{answer}|{FamilyInfoMgr.Instance.mFamilyInfo.name}";
            // The six letters describe the six values in order, so a change to one needs the same
            // change to the other. The applicant's name, head and level are sent back as they came
            // in parts 2, 1 and 0.
            FmRequest.Send(NetProtocols.C_UI_ALLY_APPLY_RESULT, "blsihw", answer, (long)fmMessage.srcId, Part(2), Number(1), Number(0), news);
            Remove();
            return;
        }
        // Part 4 is the id of the inviting family. A player in another family has to leave that
        // first, and the invitation stays in the inbox meanwhile; declining is possible
        // regardless.
        if (isWelcome && FamilyInfoMgr.Instance is { HasFamily: true, mFamilyInfo: var own } && own.id != Number(4))
        {
            Haoyou.Tell(Text("Inbox_HasFamily", "name", own.name));
            return;
        }
        object?[] values = [answer, (long)fmMessage.srcId, Number(4), IconManager.OwnHeadId, GameRegister.VipLevel, WQLevelManager.CurLevel];
        // Joining waits for the reply: the message is removed and the family entered only in the
        // callback, so until then the invitation is kept. A refusal is sent and removed at once.
        if (isWelcome)
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_INVITE_RESULT, _ =>
            {
                NotifyManager.Remove(fmMessage);
                WQUIManager.Instance?.CloseAllDialogs(immediately: false);
                FamilyHelper.TryEnterFamily();
            }, null, "bliibh", values);
        else
        {
            FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE_RESULT, "bliibh", values);
            Remove();
        }
    }

    /// <summary>Shows who has sent the message. News of the player's own place in a family have no sender: they show the player.</summary>
    private void ShowSender()
    {
        // The layouts differ: friends and money trees send name, level, head, but the last case
        // reads level, head, name, as in "12|3|Ann". Level 0 hides the level, and head 0 shows the
        // player's own.
        var (name, level, head) = fmMessage.type switch
        {
            FmMessage.MSG_TYPE_SYSTEM_REWARD => (Text("Inbox_FromGame"), 0, 1),
            FmMessage.MSG_TYPE_FRIEND or FmMessage.MSG_TYPE_MONEY_TREE => (Part(0), Number(1), Number(2)),
            FmMessage.MSG_TYPE_FAMILY_FORCEEXIT or FmMessage.MSG_TYPE_FAMILY_PROMOTION or FmMessage.MSG_TYPE_FAMILY_DEMOTION =>
                (GameRegister.getPlayerName(), WQLevelManager.CurLevel, 0),
            _ => (Part(2), Number(0), Number(1)),
        };
        if (head == 0)
            IconManager.ShowOwnHead(spriteIcon);
        else
            IconManager.Show(head, spriteIcon);
        labelName.Text = name;
        labelLevel.Text = level > 0 ? Text("Alliances_Level", "level", level) : "";
        labelLevel.Owner.PutAfter(labelName);
    }

    /// <summary>
    /// Chooses the sentence by type. A fourth part makes a money tree message a raid, and its sign
    /// tells the outcome: "Ann|12|3|-500" reads as a failed raid with 500 coins, shown without the
    /// minus. A family message with the same sender and receiver means that the family was
    /// dissolved, not that somebody left.
    /// </summary>
    private string Describe()
    {
        switch (fmMessage.type)
        {
            case FmMessage.MSG_TYPE_FRIEND:
                return Text("Inbox_Friend");
            case FmMessage.MSG_TYPE_MONEY_TREE when parts.Length < 4:
                return Text("Inbox_AtTree");
            case FmMessage.MSG_TYPE_MONEY_TREE:
                return Text(Number(3) > 0 ? "Inbox_Raid" : "Inbox_RaidFailed", "coins", LocaleFormatter.formatNumber(Math.Abs(Number(3))));
            case FmMessage.MSG_TYPE_SYSTEM_REWARD:
                return Part(0);
            case FmMessage.MSG_TYPE_FAMILY_APPLY:
                return Text("Inbox_Applies");
            case FmMessage.MSG_TYPE_FAMILY_INVITE:
                return Text("Inbox_Invites", "name", Part(3));
            case FmMessage.MSG_TYPE_FAMILY_SELFEXIT:
                return Text(fmMessage.srcId == fmMessage.dstId ? "Inbox_Dissolved" : "Inbox_Left");
            case FmMessage.MSG_TYPE_FAMILY_FORCEEXIT:
                return Text("Inbox_SentAway", "name", Part(0));
            case FmMessage.MSG_TYPE_FAMILY_PROMOTION:
                return Text("Inbox_Promoted", "name", Part(0), "job", FamilyMemberItem.JobInSentence((FamilyJob)Number(1)));
            case FmMessage.MSG_TYPE_FAMILY_DEMOTION:
                return Text("Inbox_Demoted", "name", Part(0), "job", FamilyMemberItem.JobInSentence((FamilyJob)Number(1)));
            default:
                return Text(Number(3) == 0 ? "Inbox_SaidYes" : "Inbox_SaidNo");
        }
    }

    /// <summary>
    /// A missing part reads as empty text, so short messages don't throw.
    /// </summary>
    private string Part(int place) => parts.ElementAtOrDefault(place) ?? "";

    /// <summary>A number in the message. 0 if there is none, and for the smallest of all, which can't be shown without its minus sign.</summary>
    private int Number(int place) =>
        int.TryParse(Part(place), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number > int.MinValue ? number : 0;

    private static string Text(string key, params object?[] values) => VLoc.T2("Dialogs", key, values) ?? "";
}
