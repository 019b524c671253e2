/*
 * Checks that the scrambled support text can be decoded and that device makers map to their
 * numbers.
 */
namespace Shopvane.SettingsTests;

public sealed class SupportQueryTests
{
    [Fact]
    public void AScrambledSupportQueryCanBeReadBack()
    {
        const string Facts = "gameid/7/gameusername/Mia 中/";
        var read = "";
        var number = 0;
        // Digits collect a quotient and the next letter gives the remainder by its place in the
        // alphabet: 'g' is 103, so 3 * 29 + 16. This works only while the letters are distinct.
        foreach (var c in SupportQuery.Scramble(Facts))
            if (char.IsAsciiDigit(c))
                number = number * 10 + (c - '0');
            else
                (read, number) = (read + (char)(number * SupportQuery.Alphabet.Length + SupportQuery.Alphabet.IndexOf(c)), 0);
        Assert.Equal(Facts, read);
        Assert.Equal((29, 29), (SupportQuery.Alphabet.Length, SupportQuery.Alphabet.Distinct().Count()));
    }

    [Theory]
    [InlineData("lge", 22)]
    [InlineData("Vizio", 39)]
    [InlineData("PC", 40)]
    [InlineData(null, 40)]
    public void EachDeviceMakerHasItsNumber(string? maker, int number) => Assert.Equal(number, SupportQuery.GetDeviceMakeID(maker));
}
