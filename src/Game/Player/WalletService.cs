/*
 * Keeps amounts and limits by currency id in the player context's currency component and has no
 * state of its own. Changes of an amount end in Store, which writes it, announces the component
 * and saves the player data; a new limit is announced but not saved here. After reporting an
 * unknown id, adding and setting still create the entry, while spending changes nothing.
 */
namespace Quorvel.Shadeforge;

/// <summary>The player's currencies. A debit never goes below 0, a credit never above what there is room for.</summary>
public sealed class WalletService
{
    private static PlayerContext playerContext => Contexts.sharedInstance.player;

    private static CurrencyComponent currency => playerContext.currency;

    public void AddCurrency(string id, double value)
    {
        if (!currency.dict.TryGetValue(id, out var amount))
        {
            Report(id, " not found. (AddCurrency)");
        }

        amount += value;
        // Only a limit above 0 caps: 90 plus 20 is stored as 100 under a limit of 100, but as 110
        // when the limit is 0 or missing.
        if (currency.limits.TryGetValue(id, out var limit) && limit > 0)
        {
            amount = Math.Min(amount, limit);
        }

        // Carries the value asked for, not the part that fitted under the limit.
        playerContext.CreateEntity().AddCurrencyAdded(id, value);
        Store(id, amount);
    }

    /// <summary>Ask <see cref="CanAfford(string, double)"/> first: what is missing is not missed.</summary>
    public void SpendCurrency(string id, double value)
    {
        if (currency.dict.TryGetValue(id, out var amount))
        {
            Store(id, Math.Max(amount - value, 0));
        }
        else
        {
            Report(id, " not found (SpendCurrency)");
        }
    }

    /// <summary>
    /// Every entry is stored and saved by itself, and one that falls short does not stop the rest.
    /// </summary>
    public void SpendCurrencies(Dictionary<string, double> dict)
    {
        foreach (var (id, value) in dict)
        {
            SpendCurrency(id, value);
        }
    }

    public void ChangeCurrency(string id, double value)
    {
        // Zero takes the spending path, so it is still stored, announced and saved.
        if (value > 0)
        {
            AddCurrency(id, value);
        }
        else
        {
            SpendCurrency(id, -value);
        }
    }

    /// <summary>The limit does not count here.</summary>
    public void SetCurrency(string id, double value)
    {
        if (!currency.dict.ContainsKey(id))
        {
            Report(id, " not found (SetCurrency)");
        }

        Store(id, Math.Max(value, 0));
    }

    public bool CanAfford(string id, double value)
    {
        if (currency.dict.TryGetValue(id, out var amount))
        {
            return amount >= value;
        }

        Report(id, " not found (CanAfford)");
        return false;
    }

    /// <summary>
    /// Each price is held against its own currency; the first that is too high ends the check, and
    /// an empty dictionary is affordable.
    /// </summary>
    public bool CanAfford(Dictionary<string, double> dict) => dict.All(price => CanAfford(price.Key, price.Value));

    public bool IsStorageFull(string id) =>
        currency.dict.TryGetValue(id, out var amount) && currency.limits.TryGetValue(id, out var limit) && amount == limit;

    /// <summary>Below 0 when the player holds more than there is room for.</summary>
    public double GetStorageEmptySpace(string id) =>
        currency.limits.TryGetValue(id, out var limit) ? limit - currency.dict.GetValueOrDefault(id) : double.MaxValue;

    /// <summary>What the player holds stays, even above the limit.</summary>
    public void SetCurrencyLimit(string id, double limit)
    {
        currency.limits[id] = limit;
        Announce();
    }

    /// <summary>-1 when there is none.</summary>
    public double GetCurrencyLimit(string id) => currency.limits.GetValueOrDefault(id, -1);

    public double GetCurrency(string id)
    {
        if (currency.dict.TryGetValue(id, out var amount))
        {
            return amount;
        }

        Report(id, " not found (GetCurrency)");
        return 0;
    }

    private static void Store(string id, double amount)
    {
        currency.dict[id] = amount;
        Announce();
        GameServices.Data.SavePlayerData();
    }

    /// <summary>
    /// The dictionaries are edited in place, so the component is replaced with the same two to make
    /// the change known.
    /// </summary>
    private static void Announce() => playerContext.ReplaceCurrency(currency.dict, currency.limits);

    private static void Report(string id, string reason) => ErrorReporting.RecordException("Id not found", "Currency " + id + reason);
}
