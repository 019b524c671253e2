namespace QXGame;

/// <summary>The numbers of the game server's protocol.</summary>
public static class NetProtocols
{
    // The first byte of messages, and the messages of the connection itself.
    public const byte MESSAGE_PROTOCOL = 1;
    public const byte P2P_MESSAGE_PROTOCOL = 2;
    public const byte STATELESS_MESSAGE_PROTOCOL = 3;
    public const uint GAME_NETLOGIC_REQ = 1111;
    public const uint GAME_NETLOGIC_RESP = 1111;
    public const uint LOGIN_GAME_REQ = 2;
    public const uint LOGIN_GAME_RESP = 3;

    // Session and system.
    public const uint C_UI_ENTER_SERVER = 0x1A0207;
    public const uint C_UI_OPEN_CHAT = 0x1A0208;
    public const uint C_UI_LOAD_PLAYER_INFORMATION = 0x1A0209;
    public const uint C_HEART_BEAT = 0x10050014;
    public const uint S_HEART_BEAT = 0x11050014;
    public const uint C_UI_CHAT = 0x100A0504;
    public const uint C_EXIT_SERVER = 0x10100001;
    public const uint C_UI_DOWNLOAD_MEMORY = 0xA0733;
    public const uint C_UI_SEND_SYS_TIME = 0xA0816;

    // Chat and red packets.
    public const uint C_UI_NEW_CHAT_GROUP = 0xA0601;
    public const uint C_UI_CHAT_GROUP_SEND = 0xA0602;
    public const uint C_UI_ADD_FRIEND = 0xA0603;
    public const uint C_UI_CHAT_ONE_SEND = 0xA0604;
    public const uint C_UI_CHAT_GROUP_LOG = 0xA0605;
    public const uint C_UI_CHAT_PRIVATE_LOG = 0xA0606;
    public const uint C_UI_CHAT_GROUP_ENTER = 0xA0607;
    public const uint C_UI_CHAT_GROUP_LEAVE = 0xA0608;
    public const uint C_UI_OFFLINE_MESSAGE = 0xA0609;
    public const uint C_UI_USERINFO = 0xA0610;
    public const uint C_UI_PACK_SEND = 0xA0611;
    public const uint C_UI_PACK_CLICK = 0xA0612;
    public const uint C_UI_PACK_OPEN = 0xA0613;
    public const uint C_UI_PACK_INFO = 0xA0614;
    public const uint C_UI_ANI = 0xA0615;
    public const uint CHAT_REQUEST = 204;
    public const uint CHAT_RESPONSE = 221;
    public const uint CHAT_BROARDCAST_REQUEST = 238;
    public const uint CHAT_BROARDCAST_RESPONSE = 255;

    // One-yuan lottery.
    public const uint C_UI_BAO_INFO = 0xB0101;
    public const uint C_UI_BAO_CLICK = 0xB0102;
    public const uint C_UI_BAO_AWARD = 0xB0103;
    public const uint C_UI_BAO_RECORD = 0xB0104;

    // Market and charges.
    public const uint C_UI_SEND_NOTICE = 0xA072A;
    public const uint C_UI_ADD_MARKET_MONEY = 0xA072B;
    public const uint C_UI_ADD_MARKET = 0xA072C;
    public const uint C_UI_CHARGE_INFO = 0xB0997;

    // Alliances and families.
    public const uint C_UI_ALLY_SEND_PACKET = 0xA0729;
    public const uint C_UI_ALLY_LIST_VIEW = 0xA0800;
    public const uint C_UI_CREATE_ALLY = 0xA0801;
    public const uint C_UI_ALLY_INVITE = 0xA0802;
    public const uint C_UI_ALLY_INVITE_RESULT = 0xA0803;
    public const uint C_UI_ALLY_APPLY = 0xA0804;
    public const uint C_UI_ALLY_APPLY_RESULT = 0xA0805;
    public const uint C_UI_ALLY_INFORMATION_VIEW = 0xA0806;
    public const uint C_UI_ALLY_ROLE_LIST_VIEW = 0xA0807;
    public const uint C_UI_ALLY_TASK_VIEW = 0xA0808;
    public const uint C_UI_ALLY_CHAT = 0xA0809;
    public const uint C_UI_RANK_VIEW = 0xA080A;
    public const uint C_UI_ALLY_CHAT_OPEN = 0xA080B;
    public const uint C_UI_ALLY_CHAT_CLOSE = 0xA080C;
    public const uint C_UI_ALLY_RED_VIEW = 0xA080D;
    public const uint C_UI_ALLY_RED_DRAW = 0xA080E;
    public const uint C_UI_ALLY_TASK_COMMIT = 0xA080F;
    public const uint C_UI_ALLY_BOX_SIGN = 0xA0810;
    public const uint C_UI_ALLY_SELF_EXIT = 0xA0811;
    public const uint C_UI_ALLY_ROLE_POST_CHANGE = 0xA0812;
    public const uint C_UI_ALLY_BOX_CONTRI = 0xA0813;
    public const uint C_UI_ALLY_BOX_RANK = 0xA0814;
    public const uint C_UI_PLAYER_LEVEL_UP = 0xA0815;
    public const uint C_UI_ALLY_SEND_EMOJI = 0xA0817;
    public const uint C_UI_ALLY_AD = 0xA0819;
    public const uint C_UI_BUY_SHOP = 0xA0819;
    public const uint C_UI_VIEW_SHOP = 0xA081A;
    public const uint C_UI_REHANDLEING = 0xA081A;
    public const uint C_UI_VIEW_REHANDLEING = 0xA081B;

    // Friends.
    public const uint C_UI_VIEW_ALLFRIEND = 0xA0901;
    public const uint C_UI_FRIEND_RECOMMEND = 0xA0902;
    public const uint C_UI_FRIEND_ADD = 0xA0903;
    public const uint C_UI_FRIEND_INVITE = 0xA0904;
    public const uint C_UI_FRIEND_INVITE_RESULT = 0xA0905;
    public const uint C_UI_FRIEND_SEARCH = 0xA0906;
    public const uint C_UI_FRIEND_VISIT = 0xA0907;

    // Parking.
    public const uint C_UI_ADD_CAR_COUNT_LIMIT = 0xA0950;
    public const uint C_UI_PARK_LOTS = 0xA0951;
    public const uint C_UI_PARK_CARS = 0xA0952;
    public const uint C_UI_PARK_CAR = 0xA0953;
    public const uint C_UI_END_PARK = 0xA0954;
    public const uint C_UI_BUY_CAR = 0xA0955;
    public const uint C_UI_CELL_CAR = 0xA0956;
    public const uint C_UI_PLEASE_LEAVE_CAR = 0xA0957;
    public const uint C_UI_UPGRADE_PARK_LOT = 0xA0958;
    public const uint C_UI_UNLOCK_PARK_LOT = 0xA0959;
    public const uint C_UI_PARK_CAR_EARNINGS = 0xA0960;
    public const uint C_UI_LEAVE_CAR_EARNINGS = 0xA0961;

    // Begins each part of an answer.
    public const short DMC_UI = 50;

    // What the parts of an answer hold.
    public const ushort UI_TYPE_CHANGESCENE = 1;
    public const ushort UI_TYPE_CHANNELINFO = 2;
    public const ushort UI_TYPE_HINT_MSG = 12;
    public const ushort UI_TYPE_CHAT = 43;
    public const ushort UI_TYPE_CHATGROUP = 44;
    public const ushort UI_TYPE_CHATGROUPMESSAGE = 45;
    public const ushort UI_TYPE_CHATPRIVATE = 46;
    public const ushort UI_TYPE_MESSAGE = 47;
    public const ushort UI_TYPE_USERINFO = 48;
    public const ushort UI_TYPE_REDPACK = 49;
    public const ushort UI_TYPE_RESULT = 50;
    public const ushort UI_TYPE_LIST = 51;
    public const ushort UI_TYPE_RP_OVER = 52;
    public const ushort UI_TYPE_REDPACKSIZE = 53;
    public const ushort UI_TYPE_ANI = 54;
    public const ushort UI_TYPE_BAOINFO = 55;
    public const ushort UI_TYPE_BAORECORD = 56;
    public const ushort UI_TYPE_BAOAWARD = 58;
    public const ushort UI_TYPE_VIEW_FRIENDS = 600;
    public const ushort UI_TYPE_SEARCH_FRIENDS = 601;
    public const ushort UI_TYPE_VIEW_SHOP = 601;
    public const ushort UI_TYPE_INVITE_FRIENDS = 602;
    public const ushort UI_TYPE_VISIT_FRIENDS = 603;
    public const ushort UI_TYPE_VIEW_PARK_LOTS = 650;
    public const ushort UI_TYPE_VIEW_PARK_CARS = 651;
    public const ushort UI_TYPE_CAR_COUNT_LIMIT = 652;
    public const ushort UI_TYPE_SYS_TIME = 751;
    public const ushort UI_TYPE_EMOJI_CHAT = 752;
    public const ushort UI_TYPE_VIEW_SUIT = 753;
    public const ushort UI_TYPE_CHAT_CACHE = 754;
    public const ushort UI_TYPE_SEND_NOTICE = 755;
    public const ushort UI_TYPE_VIEW_ALLY_LIST = 800;
    public const ushort UI_TYPE_VIEW_ALLY = 801;
    public const ushort UI_TYPE_VIEW_ALLY_ROLES = 802;
    public const ushort UI_TYPE_VIEW_ALLY_TASK = 803;
    public const ushort UI_TYPE_VIEW_ALLY_CHAT = 804;
    public const ushort UI_TYPE_VIEW_RANK = 805;
    public const ushort UI_TYPE_VIEW_RED_ROLES = 806;
    public const ushort UI_TYPE_VIEW_ROLE_CONTRI = 807;
    public const ushort UI_TYPE_DOWNLOAD_INFO = 970;
}
