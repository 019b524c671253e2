/*
 * Drives text fields as a player would: the tests put events into InputQueue, run frames that
 * handle them, and compare the text, the label or what was called back. Strike turns a string such
 * as "Shift+Left" into key events and runs the frames itself; events added by hand need a call of
 * Frames. Field creates its fields below one shared form, through which Tab moves. Some tests
 * replace the painter of GlyphCache to make letters missing, and Dispose takes it out again.
 */
using System.Text;

namespace Shopvane.Tests;

public class TextFieldTests : EngineTest
{
    private readonly SceneObject form = new("Form");

    public override void Dispose()
    {
        GlyphCache.SetPainter(null);
        base.Dispose();
    }

    /// <summary>
    /// The caret starts behind abcd. Left goes to the start of a selection, so "Home Shift+End Left
    /// x" gives xabcd. With room for 6 letters, "Home x y z" loses the z. Control+Alt+A selects
    /// nothing, so x is added at the end.
    /// </summary>
    [Theory]
    [InlineData("Left Left x", "abxcd")]
    [InlineData("Home Delete x Backspace y", "ybcd")]
    [InlineData("Left Shift+Left x", "abxd")]
    [InlineData("Home Shift+End Left x", "xabcd")]
    [InlineData("Home x y z", "xyabcd")]
    [InlineData("Shift+Left Control+X Home Control+V", "dabc")]
    [InlineData("Home Shift+Right Control+C End Control+V Control+V", "abcdaa")]
    [InlineData("Control+A Backspace x", "x")]
    [InlineData("Control+Alt+A x", "abcdx")]
    public void KeysEditTheTextWhereTheCaretIs(string keys, string expected)
    {
        // Cut, copy and paste go through this variable, so that the cases don't depend on what the
        // system's clipboard holds.
        var clipboard = "";
        Clipboard.Read = () => clipboard;
        Clipboard.Write = text => clipboard = text;
        var field = Field("Name");
        (field.maxLetters, field.Text) = (6, "abcd");
        field.Enter();

        foreach (var key in keys.Split(' '))
            Strike(key);

        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void TabGoesThroughTheFieldsOfAForm()
    {
        var (name, password) = (Field("Name"), Field("Password"));
        name.Enter();
        // The second Tab finds no field after Password and stays there, so c follows b. Shift+Tab
        // goes back to Name and selects its text, so d replaces a.
        foreach (var key in (string[])["a", "Tab", "b", "Tab", "c", "Shift+Tab", "d"])
            Strike(key);
        Assert.Equal(("d", "bc"), (name.Text, password.Text));
    }

    [Fact]
    public void TheCaretStaysInTheMiddleWhileTheTextIsCorrected()
    {
        var field = Field("Name");
        field.Text = "An na";
        field.Enter();
        Strike("Left");
        Strike("Left");
        // The caret stood at 3, with two letters behind it. It keeps its distance from the end and
        // moves to 2; at 3 the x would give Annxa.
        field.Text = "Anna";
        Strike("x");
        Assert.Equal("Anxna", field.Text);
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "b")]
    public void AfterEnterOnlyAChatTakesWhatIsTypedNext(bool isChat, string expected)
    {
        var field = Field("Words");
        field.isChat = isChat;
        // Submitting empties the field, so what is left at the end was typed after Enter: nothing
        // in a plain field, which no longer takes the keys, and b in a chat.
        field.OnSubmitted = _ => field.Text = "";
        field.Enter();
        foreach (var key in (string[])["a", "Enter", "b"])
            Strike(key);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void WhatAnInputMethodStillOffersIsShownAndKeepsTheKeys()
    {
        var field = Field("Name");
        field.label = new SceneObject("Label", field.Owner).Add<Label>();
        field.Text = "axb";
        field.Enter();
        Strike("Left");
        Strike("Backspace");
        InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: "ni"));
        // The key is not released, so it would repeat during the 50 frames. Neither Backspace nor
        // Enter may reach the field while the input method still offers text: "ni" appears in the
        // label only, and the field keeps the focus.
        InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Key.Backspace));
        Frames(50);
        Strike("Enter");
        Assert.Equal(("ab", "anib", field), (field.Text, field.label.Text, TextField.Focused));

        InputQueue.Add(new InputEvent(InputKind.UnfinishedText));
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "你"));
        Frames();
        Assert.Equal(("a你b", "a你b"), (field.Text, field.label.Text));

        InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: "好"));
        // This makes the offered text part of the field before c is typed, so c comes after it.
        InputQueue.Add(new InputEvent(InputKind.KeepUnfinishedText));
        Strike("c");
        Assert.Equal(("a你好cb", "a你好cb"), (field.Text, field.label.Text));

        InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: "吗"));
        Frames();
        // Leaving the field keeps the offered text as well instead of dropping it.
        field.Leave();
        Assert.Equal(("a你好c吗b", "a你好c吗b"), (field.Text, field.label.Text));
    }

    [Fact]
    public void LongTextStaysLegibleAndShowsThePartAroundTheCaret()
    {
        var field = Field("Name");
        var label = field.label = new SceneObject("Label", field.Owner).Add<Label>();
        (label.width, label.maxLines, label.shrink) = (10f, 1, true);
        field.Text = "The quick brown fox jumps over the lazy dog";
        Assert.StartsWith("The quick", label.Text);
        field.Enter();
        // Entering puts the caret at the end, so the label shows the end of the text. Home brings
        // back its beginning.
        Assert.EndsWith("lazy dog", label.Text);
        Strike("Home");
        Assert.StartsWith("The quick", label.Text);
        // The label shrinks its letters only this far and leaves out a part of the text instead of
        // shrinking further.
        Assert.InRange(label.Fit, 0.59f, 0.7f);

        for (var i = 0; i < 60; i++)
        {
            // This letter takes two chars. If the shown part began or ended between them,
            // EnumerateRunes would yield the replacement character, and adding one after another
            // tries many places for the cut.
            field.Text += "🐮";
            Assert.DoesNotContain(Rune.ReplacementChar, label.Text.EnumerateRunes());
        }
    }

    [Fact]
    public void AnAccentJoinsItsLetterEvenInAFullField()
    {
        var field = Field("Name");
        field.maxLetters = 6;
        field.Enter();
        // Both accents join the e, which makes five letters, and n is the sixth. The next accent
        // still joins the n in the full field, but the a finds no room.
        foreach (var letter in (string[])["Nguye\u0302", "\u0303", "n", "\u0301", "a"])
            InputQueue.Add(new InputEvent(InputKind.Text, Text: letter));
        Frames();
        Assert.Equal("Nguyễń", field.Text);
    }

    [Theory]
    [InlineData("２００８")]
    [InlineData("۲۰۰۸")]
    public void DigitsOfOtherScriptsAreTakenAsPlainOnes(string typed)
    {
        var field = Field("Number");
        field.Enter();
        InputQueue.Add(new InputEvent(InputKind.Text, Text: typed));
        Frames();
        Assert.Equal("2008", field.Text);
    }

    [Fact]
    public void ThePlayerIsToldOnceThatLettersAreLeftOut()
    {
        GlyphCache.SetPainter(new PainterWithoutEmoji());
        var told = 0;
        TextField.LeftOut += () => told++;
        var field = Field("Message");
        field.Enter();
        // Marks for the direction of writing, or for a word that was divided, are no loss.
        foreach (var (typed, expected) in (ReadOnlySpan<(string, int)>)[("Hi\u200E\uFFFE", 0), ("\U0001F375", 1), ("\U0001F375", 1)])
        {
            InputQueue.Add(new InputEvent(InputKind.Text, Text: typed));
            Frames();
            Assert.Equal(expected, told);
        }

        // The notice comes once for each time the field is entered, so the same letter counts
        // again after this.
        field.Leave();
        field.Enter();
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "\U0001F375"));
        Frames();
        Assert.Equal(("Hi", 2), (field.Text, told));
    }

    [Theory]
    [InlineData(false, "Tea for two ")]
    [InlineData(true, "Tea\U0001F375 for two \U0001F469\u200D\U0001F33E")]
    public void LettersThatNoFontHasAreLeftOutExceptInPasswords(bool isPassword, string expected)
    {
        GlyphCache.SetPainter(new PainterWithoutEmoji());
        // Tab and line break become spaces in both cases. Without a password the cup, the farmer
        // and the joiner inside the farmer go, which leaves the space after "two" at the end.
        Clipboard.Read = () => "Tea\U0001F375\tfor\ntwo \U0001F469\u200D\U0001F33E";
        var field = Field("Message");
        (field.isPassword, field.Text) = (isPassword, "old");
        field.Enter();
        Strike("Control+A");
        Strike("Control+V");
        Assert.Equal(expected, field.Text);

        // Such a letter doesn't take the place of what is chosen, either.
        field.isPassword = false;
        Strike("Control+A");
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "\U0001F375"));
        Frames();
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void AMistakeInWhoeverTakesTheTextDoesNotEndTheGame()
    {
        var field = Field("Name");
        field.OnSubmitted = static _ => throw new InvalidOperationException("broken");
        field.Enter();
        Strike("Enter");
        Assert.Contains("broken", Assert.Single(Errors));
        // The error was logged and the frames went on. The field must also be usable again, not
        // stuck in the failed submission.
        field.Enter();
        Strike("x");
        Assert.Equal("x", field.Text);
    }

    private TextField Field(string name) => new SceneObject(name, form).Add<TextField>();

    /// <summary>Types a letter, or presses a key such as "Shift+Left".</summary>
    private void Strike(string keys)
    {
        var names = keys.Split('+');
        // Only a single small letter is typed as text. Key names such as Tab begin with a capital
        // and take the other branch.
        if (names is [[>= 'a' and <= 'z'] letter])
            InputQueue.Add(new InputEvent(InputKind.Text, Text: letter));
        else
        {
            // All keys go down before the first is released, so Control is still held when V
            // arrives.
            foreach (var name in names)
                InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Enum.Parse<Key>(name)));
            foreach (var name in names)
                InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: Enum.Parse<Key>(name)));
        }
        Frames();
    }

    private sealed class PainterWithoutEmoji : IGlyphPainter
    {
        /// <summary>
        /// Has every letter below 0x2000 and those between 0x3000 and 0xFFFF. The cup at 0x1F375 is
        /// missing, and so is the joiner at 0x200D.
        /// </summary>
        public bool Has(Font font, int letter) => letter is < 0x2000 or > 0x3000 and < 0xFFFF;

        public GlyphMask? Paint(Font font, int letter, float size, float thicker, float shift) => null;
    }
}
