namespace Shopvane.Tests;

public class DataFileTests
{
    [Theory]
    [InlineData("0B 0A 01 53 13 8B 07 12 01 35 8C 07 14 0C")]
    [InlineData("0A 0B 0A 01 53 12 06 8A 07 03 12 01 35")]
    public void Nested_messages_are_read_as_groups_and_by_length(string bytes)
    {
        var setting = Assert.IsType<ProtoSetting>(Read(bytes)["S"]);
        Assert.Equal("5", setting.stringValue);
    }

    private static OrderedDictionary<string, ProtoData> Read(string hex) =>
        WQProtoSerializer2.Deserialize(Convert.FromHexString(hex.Replace(" ", ""))).datas;
}
