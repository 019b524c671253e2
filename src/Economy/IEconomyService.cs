namespace Economy;

/// <summary>The connection to the economy service.</summary>
public interface IEconomyService
{
    /// <param name="method">The method's name, such as "VirtualGoods.getStartupData".</param>
    /// <param name="answer">Called once, even when nobody answers.</param>
    void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer);
}
