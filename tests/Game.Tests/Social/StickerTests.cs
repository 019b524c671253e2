namespace Shopvane.SocialTests;

public sealed class StickerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AStickerIsUnlockedOnceAndChargedOnlyWhenPosted()
    {
        var purse = InventoryHelper.Currency!;
        purse.Add("key", 200 - purse.GetCount("key"), "");
        Pick(2, static _ => throw new InvalidOperationException());
        Assert.EndsWith(" each use costs 5.", game.Text("GenericDialog(Clone)/Description"));
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal((true, 120), (SelectBigFace.IsUnlocked(2), purse.GetCount("key")));

        var posted = new List<int>();
        game.Tap("SelectBigFace(Clone)/Close");
        game.Run(1f);
        Pick(2, static _ => false);
        Assert.Equal(120, purse.GetCount("key"));
        Pick(2, index =>
        {
            posted.Add(index);
            return true;
        });
        Assert.Equal(115, purse.GetCount("key"));
        Assert.Equal([2], posted);
    }

    [Fact]
    public void AShowIsOnlyPaidAfterAQuestion()
    {
        HUD.SetCurrency("key", 40);
        var posted = 0;
        Pick(SelectBigFace.ENTER_SHOW_START_INDEX, _ => ++posted > 0);
        Assert.Equal((0, 40), (posted, InventoryHelper.CountOf("key")));
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal((1, 20), (posted, InventoryHelper.CountOf("key")));
    }

    [Fact]
    public void SlidingOverStickersPreviewsThemWithoutPosting()
    {
        const string First = "SelectBigFace(Clone)/face(Clone)#1", Third = "SelectBigFace(Clone)/face(Clone)#3";
        var dialog = WQUIManager.Instance!.OpenCustomDialog<SelectBigFace>()!;
        dialog.Setup(static _ => throw new InvalidOperationException());
        game.Run(1f);
        game.Grab(First);
        game.CarryTo(Third);
        Assert.Equal((true, "1f62d"), (dialog.preview.Owner.ActiveInHierarchy, dialog.preview.SpriteName));
        game.LetGo();
        game.Run(0.5f);
        Assert.False(dialog.preview.Owner.Active);
        game.Tap("SelectBigFace(Clone)/Close");
        game.Run(1f);
    }

    [Fact]
    public void EnteringAnInvitersNumberIsRewardedOnce()
    {
        var coins = InventoryHelper.CountOf("coin");
        var dialog = WQUIManager.Instance!.OpenCustomDialog<InputInviteIdDialog>()!;
        game.Run(1f);
        dialog.input_InviteId.Text = "999999999";
        dialog.OnConfirm();
        game.Run(1f);
        Assert.False(InputInviteIdDialog.IsTold);
        dialog.input_InviteId.Text = "1002";
        dialog.OnConfirm();
        dialog.OnConfirm();
        game.Run(2f);
        Assert.Equal((true, coins + 200), (InputInviteIdDialog.IsTold, InventoryHelper.CountOf("coin")));
    }

    private void Pick(int number, Func<int, bool> post)
    {
        WQUIManager.Instance!.OpenCustomDialog<SelectBigFace>()!.Setup(post);
        game.Run(1f);
        game.Tap("SelectBigFace(Clone)/face(Clone)#" + number);
        game.Run(1f);
    }
}
