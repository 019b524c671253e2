namespace Shopvane;

/// <summary>The tree of the friend whom everybody has. He looks after it himself, without a server.</summary>
public sealed class VashTreeState : MoneyTreeState
{
    public const int TREE_LEVEL = 60;
    public const int VASH_LEVEL = 10;

    /// <summary>The part of the coins that a raid takes, from this tree and from the player's.</summary>
    public const float STEAL_PERCENT = 0.02f;

    private const int TOBO_DA_LEVEL = 30;
    private const int MOOD_VASH = 0, MOOD_DA = 100, MOOD_ER = 50;
    private const float SecondsToNotice = 60f;
    private const int FinePart = 5;

    /// <summary>Set to 1 once the tree was raided: from then on its owner may be awake.</summary>
    private const string FirstRaid = "VashFirstSteal";

    /// <summary>Seconds until the owner picks what a raid has left, and plants anew.</summary>
    public float delayHarvetSeconds { get; set; }

    public override int Share => (int)(product * STEAL_PERCENT);

    protected override string RecordKey => PREF_KEY_VASH;

    private static MoneyTreeManager Trees => MoneyTreeManager.Instance!;

    /// <summary>The fine for a player who is caught with this many coins.</summary>
    public static int FineFor(int coins) => coins / FinePart;

    public void InitMature()
    {
        uid = 0;
        level = TREE_LEVEL;
        state = MT_STATE_MATURE;
        growingSeconds = 0f;
        Bear(MOOD_DA);
        canSteal = true;
    }

    /// <summary>Makes up for what has happened while the game was closed.</summary>
    public void CalcOnLoad(float seconds)
    {
        switch (state)
        {
            case MT_STATE_GROWING:
                growingSeconds -= seconds;
                if (growingSeconds > 0f)
                    break;
                growingSeconds = 0f;
                canSteal = true;
                SetState(MT_STATE_MATURE);
                break;
            case MT_STATE_SEED:
                Seed();
                break;
            case var _ when stealCount < 1:
                canSteal = true;
                break;
            default:
                Harvest();
                Seed();
                break;
        }
    }

    public void Seed()
    {
        growingSeconds = Trees.GetConfig(level).growSeconds;
        Bear(MOOD_ER);
        canSteal = false;
        SetState(MT_STATE_GROWING);
    }

    public void Harvest()
    {
        delayHarvetSeconds = 0f;
        growingSeconds = 0f;
        kelvLevel = VASH_LEVEL;
        canSteal = false;
        baseProduct = 0;
        product = 0;
        stealProduct = 0;
        stealCount = 0;
        stealFailProduct = 0;
        defenceCount = 0;
        SetState(MT_STATE_SEED);
    }

    /// <summary>Raids the tree, and returns the coins won, or the fine as a number below 0. The first time its owner sleeps soundly.</summary>
    public int Stole()
    {
        var more = Trees.GetMateAddition(MateAddition.MA_TOBO_ER, JueseDataManager.LevelOf(JueseEnum.toboEr1), JueseDataManager.emotionValueTobor);
        var isCaught = Prefs.GetInt(FirstRaid) == 1 && Rng.Range(0f, 1f) <= Trees.GetMateAddition(MateAddition.MA_VASH, VASH_LEVEL, MOOD_VASH);
        Prefs.SetInt(FirstRaid, 1);
        stealCount++;
        if (isCaught)
            defenceCount++;
        (canSteal, delayHarvetSeconds) = (false, SecondsToNotice);
        SaveToLocal();
        return isCaught ? -FineFor(Share) : (int)(Share * (1f + more));
    }

    private void Bear(int mood)
    {
        baseProduct = Trees.GetConfig(level).baseProduct;
        product = (int)((1f + Trees.GetMateAddition(MateAddition.MA_TOBO_DA, TOBO_DA_LEVEL, mood)) * baseProduct);
        stealProduct = 0;
        stealCount = 0;
        stealFailProduct = 0;
        defenceCount = 0;
        kelvLevel = VASH_LEVEL;
    }
}
