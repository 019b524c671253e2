namespace Economy;

/// <summary>The way to the economy service.</summary>
public interface IEconomyService
{
    /// <param name="method">As in "VirtualGoods.getStartupData".</param>
    /// <param name="answer">Called once, also when nobody answers.</param>
    void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer);
}
