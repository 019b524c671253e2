/*
 * Checks the way from a device's locale to finished text: choosing a language, installing its
 * texts, filling placeholders and formatting numbers and times. Tests of wording call Speak, which
 * installs the small Shop texts under any locale, so the same messages meet different grammar
 * rules. Tests of installation and formatting open the real assets instead. The language and the
 * device's details are shared static state, so a test must set the language it needs, and put
 * DeviceInfo.Current back if it changes it.
 */
using System.Globalization;
using QX.Vdk.VLocalization;

namespace Shopvane.FrameworkTests;

public sealed class LocalisationTests : GameTest
{
    /// <summary>
    /// Speak replaces LOCALE before installing. The keys under "variations" are encoded grammar,
    /// matched against the token that fills the placeholder. "Junk" has a list where an object
    /// belongs and "Gone" is null, to show that bad bundles don't stop the others from loading.
    /// </summary>
    private const string Shop = """
        {"locale": "LOCALE", "bundles": {
          "Shop": {
            "strings": {
              "sold": "{name} sold {goods}", "of": "de {item}", "made": "{who} made it", "near": "near {place}{nl}today",
              "apple": "apples", "oven": "oven", "tree": "TREE"
            },
            "variations": {"apple": {"00/1": "an apple", "00/4": "apples"}, "made": {"P000": "She made it", "`000": "He made it"}},
            "attributes": {"made": {}, "oven": {"gender": "fem"}}
          },
          "Item": {"strings": {"corn_21_name": "Corn"}},
          "Junk": {"strings": []}, "Gone": null
        }}
        """;

    [Fact]
    public void MessagesFillTheirPlaceholdersWithTheMatchingWordForm()
    {
        Speak("en_US");
        // The word's form follows the count in the token: 1 picks "00/1", an apple, and 3 picks
        // "00/4", apples.
        Assert.Equal("Anna sold an apple", VLoc.T2("Shop", "sold", "name", "Anna", "goods", VLoc.TK("Shop", "apple", "", 1)));
        Assert.Equal("Anna sold apples", VLoc.T2("Shop", "sold", "name", "Anna", "goods", VLoc.TK("Shop", "apple", "", 3)));
        Assert.Equal("She made it", VLoc.T2("Shop", "made", "who", VLoc.TN("Anna", VLoc.FEM)));
        Assert.Equal("He made it", VLoc.T2("Shop", "made", "who", VLoc.TN("Tom")));
        // Without arguments {place} stays as it is, while {nl} still becomes a line break. A
        // missing text gives back its key, and a name without a value is an error.
        Assert.Equal("near {place}\ntoday", VLoc.T("Shop", "near"));
        Assert.Equal("lost", VLoc.T("Nowhere", "lost"));
        Assert.False(VLoc.Exists("Junk", "x") || VLoc.Exists("Gone", "x"));
        Assert.Throws<ArgumentException>(() => VLoc.T2("Shop", "sold", "name"));
        // Eight characters would end inside "ghij", so the cut moves back to the space before it,
        // and the dots come on top of that length.
        Assert.Equal("abcdef ...", VLoc.Truncate("abcdef ghij klmno", 8, 3));
    }

    [Theory]
    [InlineData("fr_FR", "le marché", "du marché")]
    [InlineData("fr_FR", "des oranges", "d'oranges")]
    [InlineData("fr_FR", "des pommes", "de pommes")]
    [InlineData("fr_FR", "la maison", "de la maison")]
    [InlineData("es_ES", "El mercado", "del mercado")]
    [InlineData("en_US", "le marché", "de le marché")]
    public void APrepositionContractsWithTheArticle(string locale, string item, string expected)
    {
        Speak(locale);
        // The message supplies "de " and the item brings its article, so "de le" becomes "du".
        // French "des" disappears, and "de" shortens to "d'" before the vowel of "oranges".
        // English has no such rule and leaves both words alone.
        Assert.Equal(expected, VLoc.T2("Shop", "of", "item", item));
    }

    [Theory]
    [InlineData("en_US", "James", "James'")]
    [InlineData("en_US", "Anna", "Anna's")]
    [InlineData("sv_SE", "Hans", "Hans")]
    [InlineData("nb_NO", "Felix", "Felix'")]
    [InlineData("fr_FR", "Anne", "d'Anne")]
    [InlineData("fr_FR", "Hélène", "de Hélène")]
    public void NamesBecomePossessive(string locale, string name, string expected) =>
        Assert.Equal(expected, SubstituterFactory.NewSubstituter(new StringLocale(locale))!.MakePossessive(name));

    [Theory]
    [InlineData("en_US", "singular:1 -1|plural:0 2 1.5")]
    [InlineData("fr_FR", "singular:0 1 1.99|plural:2 2.5")]
    [InlineData("ar_EG", "two:2 2.5|plural:3 10 103|singular:0 1 11 100 102")]
    [InlineData("pl_PL", "singular:1|few:2 22 104|plural:0 5 12 21 111 1.5")]
    [InlineData("ru_RU", "singular:1 21 101|few:2 4 22|plural:0 5 11 12 111 2.5")]
    public void EachLanguageChoosesItsOwnPluralForm(string locale, string cases)
    {
        var rule = PluralizerFactory.NewPluralizer(new StringLocale(locale));
        foreach (var group in cases.Split('|').Select(part => part.Split(':')))
            foreach (var count in group[1].Split(' '))
                Assert.Equal((count, group[0]), (count, rule.DeterminePluralType(double.Parse(count, CultureInfo.InvariantCulture))));
    }

    [Fact]
    public void ATokensGrammarSurvivesEncodingAndDecoding()
    {
        var token = new LocalizerToken { gender = "fem", article = "definite", cases = "genitive", index = 1, plural = "singular" };
        Assert.Equal("00/0", new LocalizerToken().Encode());
        // The encoded form must stay stable, because the texts use it as the key of their
        // variations.
        Assert.Equal("Q311", token.Encode());
        var read = new LocalizerToken();
        read.Decode("Q311");
        Assert.Equal(("fem", "definite", "genitive", 1, "singular"), (read.gender, read.article, read.cases, read.index, read.plural));
        Assert.Throws<ArgumentException>(() => token.SetProperty("colour", "red"));
    }

    [Theory]
    [InlineData("pt_PT", "pt_BR")]
    [InlineData("in_ID", "id_ID")]
    [InlineData("zh-Hant-TW", "zh_TW")]
    [InlineData("zh_CN_#Hans", "zh_CN")]
    [InlineData("ko_KR", "en_US")]
    [InlineData("zh", "en_US")]
    public void EveryDeviceLocaleMapsToASupportedLanguage(string device, string locale) => Assert.Equal(locale, VLocManager.FromDevice(device));

    [Theory]
    [InlineData("corn_23_name", "corn_21_name")]
    [InlineData("corn_3_name", "corn_3_name")]
    [InlineData("corn_23x_name", "corn_23x_name")]
    [InlineData("corn_23_icon", "corn_23_icon")]
    public void LevelsOfAnItemShareTheNameOfTheFirstOne(string key, string read) => Assert.Equal(read, VLocManager.GetCustomKeyCallback("Item", key));

    [Fact]
    public void ATokenUsedTwiceReadsTheSameInBothPlaces()
    {
        ConfigureLocalization.Execute("en_US", """
            {"locale": "en_US", "bundles": {"Shop": {"strings": {"a": "{who} shelf, {who} till", "b": "{n} {thing}", "box": "boxes"},
             "variations": {"box": {"00/1": "box"}}, "attributes": {"a": {"who": {"possessive": true}}, "b": {"thing": {"count": 1}}}}}}
            """);
        // The possessive comes from the message's attributes and must be applied once for each
        // place, not piled up into a second ending. In the other message the count also comes from
        // the attributes, since the token for "box" has none.
        Assert.Equal("Anna's shelf, Anna's till", VLoc.T2("Shop", "a", "who", VLoc.TN("Anna")));
        Assert.Equal("1 box", VLoc.T2("Shop", "b", "n", 1, "thing", VLoc.TK("Shop", "box")));
    }

    [Fact]
    public void DamagedDownloadedTextsAreReplacedByTheBuiltInOnes()
    {
        Assets.Open(Assets.FindFolder());
        var file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "en_US.texts");
        File.WriteAllText(file, "no texts at all, but long enough");
        WQAssetManager.DownloadedLocalePaths.Add(file);
        // Install still succeeds with an unreadable download, because it falls back to the texts
        // that come with the game.
        Assert.True(VLocManager.Install("en_US"));
        Assert.Equal("OK", VLoc.T("App", "OK"));

        var good = """{"locale": "en_US", "bundles": {"App": {"strings": {"OK": "Fine"}}}}""";
        // A valid download is compressed first and scrambled afterwards, so reading has to undo
        // the steps in the opposite order.
        File.WriteAllBytes(file, BlobScramble.doEncrypt(Zip.Compress(System.Text.Encoding.UTF8.GetBytes(good))));
        // Adding the path again makes sure the second install finds it, whether or not the failed
        // one removed it.
        WQAssetManager.DownloadedLocalePaths.Add(file);
        Assert.True(VLocManager.Install("en_US"));
        Assert.Equal("Fine", VLoc.T("App", "OK"));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }

    [Fact]
    public void TheSystemLanguageAppliesUntilThePlayerChoosesOne()
    {
        Assets.Open(Assets.FindFolder());
        var before = DeviceInfo.Current;
        DeviceInfo.Current = before with { Locale = "zh_Hant_TW" };
        try
        {
            Assert.Equal(("zh_CN", SystemLanguage.Chinese), Languages());
            PlayerLanguage.Choose("en_US");
            Assert.Equal(("en_US", SystemLanguage.English), Languages());
            PlayerLanguage.Choose("no such language");
            // An unknown choice counts as none, so the system language applies again.
            Assert.Equal(("zh_CN", SystemLanguage.Chinese), Languages());
        }
        finally
        {
            DeviceInfo.Current = before;
        }

        // Compares the locale whose texts are loaded with the language column, since the two are
        // looked up separately and must agree.
        static (string, SystemLanguage) Languages() =>
            (VLocManager.NearestWithTexts(VLocManager.DefaultLocale), PlayerLanguage.ColumnOf(PlayerLanguage.Locale));
    }

    [Theory]
    [InlineData("en_GB", "en_US", true)]
    [InlineData("en_GB", "zh_CN", false)]
    [InlineData("zh_TW", "zh_CN", true)]
    [InlineData("de_DE", "en_US", true)]
    [InlineData("ja_JP", "en_US", false)]
    public void ALanguageIsInUseOnceTheWholeGameSpeaksIt(string computer, string chosen, bool isInUse)
    {
        Assets.Open(Assets.FindFolder());
        var before = DeviceInfo.Current;
        DeviceInfo.Current = before with { Locale = computer };
        try
        {
            var languages = new SceneObject("Languages");
            languages.Add<LanguageMgr>();
            languages.Add<VLocManager>();
            // The managers start in the computer's language, and Choose alone doesn't switch them,
            // which is why IsInUse can turn false below.
            Assert.True(PlayerLanguage.IsInUse);
            PlayerLanguage.Choose(chosen);
            Assert.Equal(isInUse, PlayerLanguage.IsInUse);
        }
        finally
        {
            DeviceInfo.Current = before;
        }
    }

    [Theory]
    [InlineData("en_US", "547 praise + 33 coins")]
    [InlineData("zh_CN", "好评×547 + 金币×33")]
    public void AnAmountStandsOnTheSideThatIsUsualInTheLanguage(string locale, string expected)
    {
        Assets.Open(Assets.FindFolder());
        new SceneObject("Records").Add<GameProtoDatabase>();
        Assert.True(VLocManager.Install(locale));
        // English puts the number before the word, Chinese puts it after the word with a
        // multiplication sign.
        Assert.Equal(expected, Currency.Words([KeyValuePair.Create("market_prise", 547), KeyValuePair.Create("coin", 33)]));
    }

    [Fact]
    public void NumbersDatesAndDurationsAreFormattedInEnglish()
    {
        Assets.Open(Assets.FindFolder());
        Assert.True(VLocManager.Install("en_US"));
        Assert.Equal("1,234,567", LocaleFormatter.formatNumber(1234567));
        Assert.Equal("1,234.50", LocaleFormatter.formatNumber(1234.5, LocaleFormatter.NUMBER, currency: true));
        // Short numbers drop the remainder, so 12,345 becomes 12K, while 9,999 is still written in
        // full.
        Assert.Equal("12K", LocaleFormatter.formatNumber(12345, LocaleFormatter.SHORT_NUMBER));
        Assert.Equal("9,999", LocaleFormatter.formatNumber(9999, LocaleFormatter.SHORT_NUMBER));
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds. Hours are left out when they are zero
        // unless reqHours asks for them, and without seconds the rest is dropped: 125 gives 2.
        Assert.Equal("1:02:05", LocaleFormatter.formatDuration(3725));
        Assert.Equal("2:05", LocaleFormatter.formatDuration(125));
        Assert.Equal("2", LocaleFormatter.formatDuration(125, reqHours: false, hasSeconds: false));
        Assert.Equal("0:02:05", LocaleFormatter.formatDuration(125, reqHours: true));
        Assert.Equal("1 hour 2 minutes", LocaleFormatter.formatRelativeTimeRaw(3725, RelativeTime.Blank));
        Assert.Equal("1.5 hours", LocaleFormatter.formatRelativeTime(5400, "h."));
        Assert.Equal("0s", LocaleFormatter.formatRelativeTime(0, "dhms%"));
        // 90061 seconds are 1 day, 1 hour, 1 minute and 1 second, of which the two largest units
        // are shown.
        Assert.Equal("1d 1h", WQTime.SecondsAsFormattedString(90061, 2));
        Assert.Equal("March 1, 2026", LocaleFormatter.formatDate(new DateTime(2026, 3, 1), LocaleFormatter.LONG_DATE));
        Assert.Equal("2:05 pm", LocaleFormatter.formatTime(new DateTime(2026, 3, 1, 14, 5, 9), hasSeconds: false));
        Assert.True(VLocManager.Install("zh_CN"));
        // Installing a language must also update the locale code that the Vdk uses.
        Assert.Equal("zh_CN", QX.Vdk.QXConstants.LocaleCode);
    }

    private static void Speak(string locale) => ConfigureLocalization.Execute(locale, Shop.Replace("LOCALE", locale));
}
