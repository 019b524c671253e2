using QXGame;

namespace QXFamily;

/// <summary>The family's chat. Each new line also flies over the hall. Members can give red packets to the family here.</summary>
public class FamilyChatScript : Component
{
    private const float TALK_CD_TIME = 1f;

    public ChatLines lines;
    public TextField msgInput;
    public SceneObject send, noSend, redPacketTitle;
    public Label lblRPTitle;

    /// <summary>Its first child is the template of the lines that fly over the hall.</summary>
    public SceneObject damuParent;

    public EnterShowScript enterShowObj;

    private bool isInit;
    private double nextLine;

    public static FamilyChatScript? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void OnEnable()
    {
        // No notice is needed: the player needn't wait for the lines.
        if (!isInit && SocketManager.IsOnline())
        {
            isInit = true;
            FmRequest.Send(NetProtocols.C_UI_ALLY_CHAT_OPEN);
        }
        ChatManager.Instance.ReadFamily();
    }

    public override void Start()
    {
        ChatManager.SaidToFamily += ShowLatest;
        msgInput.OnSubmitted = _ => OnSend();
        foreach (var said in ChatManager.Instance.FamilyMsgDatas)
            lines.Add(said, said.msgs[0]);
    }

    public override void OnDestroy()
    {
        ChatManager.SaidToFamily -= ShowLatest;
        FmRequest.Send(NetProtocols.C_UI_ALLY_CHAT_CLOSE);
    }

    public override void Update()
    {
        send.Active = Clock.RealTime >= nextLine;
        noSend.Active = !send.Active;
        redPacketTitle.Active = FamilyRedPack.Kind != FamilyRedPack.None;
        lblRPTitle.Text = GameText.Of(FamilyRedPack.Kind == FamilyRedPack.OfMember ? "packet_family" : "packet_mara");
    }

    [Callable]
    public void OnSend()
    {
        var text = msgInput.Text.Trim();
        if (text.Length > 0 && Post(NameManager.Instance?.ReplaceDisallowStrs(text) ?? text, null))
            msgInput.Text = "";
    }

    [Callable]
    public void OnBigFace() => WQUIManager.Instance?.OpenCustomDialog<SelectBigFace>()?.Setup(OnBigFaceSelected);

    [Callable]
    public static void OnRush() => FamilyRedPack.Grab();

    [Callable]
    public static void OnClickSendFamilyRedPack() =>
        Question.Ask(GameText.Of("ui_RedPacket"), GameText.Of("packet_give_sure"), FamilyRedPack.Send, picture: "red-packet");

    private bool OnBigFaceSelected(int index)
    {
        if (this == null)
            return false;
        if (index < SelectBigFace.ENTER_SHOW_START_INDEX)
            return Post("", index);
        if (!IsHeard())
            return false;
        FmRequest.Send(NetProtocols.C_UI_ALLY_SEND_EMOJI, "sb", GameRegister.getPlayerName(), index);
        enterShowObj.Setup(GameRegister.getPlayerName(), index);
        return true;
    }

    /// <returns>False when nothing can be sent yet; the text then stays in its field.</returns>
    private bool Post(string text, int? picture)
    {
        if (Clock.RealTime < nextLine || !IsHeard())
            return false;
        nextLine = Clock.RealTime + TALK_CD_TIME;
        var said = ChatMsg.FromPlayer(0, text, picture);
        FmRequest.Send(NetProtocols.C_UI_ALLY_CHAT, "w", $"{said}");
        ChatManager.Instance.AddFamilyChat(said);
        return true;
    }

    /// <summary>Whether there is a connection to the family. The player is told if not.</summary>
    private static bool IsHeard()
    {
        if (SocketManager.IsOnline())
            return true;
        MarketTools.Notice("net_server_failed");
        return false;
    }

    private void ShowLatest()
    {
        var said = ChatManager.Instance.FamilyMsgDatas[^1];
        lines.Add(said, said.msgs[0]);
        if (!Owner.ActiveInHierarchy)
            return;
        ChatManager.Instance.ReadFamily();
        if (!said.msgs[0].content.StartsWith(ChatManager.FaceText, StringComparison.Ordinal))
            Fly($"{said.name}: {said.msgs[0].content}");
    }

    /// <summary>Lets a line fly over the hall. Lines that have flown past are used again.</summary>
    private void Fly(string text)
    {
        var notes = damuParent.Children.ToList();
        var free = notes.Find(note => note != notes[0] && !note.Active) ?? Instantiate(notes[0], damuParent);
        free.Get<FamilyChatDanmu>()!.Begin(text, notes.Where(note => note != free && note.Active).Select(static note => note.LocalPosition.Y));
    }
}
