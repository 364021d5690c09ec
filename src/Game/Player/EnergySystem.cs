/*
 * Refills energy with real time: Execute adds the elapsed seconds to the timer in the player's
 * energy component, and once that exceeds energyRefillDuration, Refill turns the whole intervals
 * into energy through the wallet. Initialize has to run first, since it fetches the configs that
 * Execute reads. The timer is held at zero while the balance is at or above the currency's
 * initialLimit.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Gives energy back with time, up to what a new player has room for. The time away counts too.</summary>
public sealed class EnergySystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    private const string Energy = Constants.Currencies.ENERGY;

    private readonly PlayerContext playerContext = contexts.player;
    private CurrencyConfigComponent energyConfig = null!;
    private GeneralVariablesConfig.Data generalConfig = null!;

    public void Initialize()
    {
        energyConfig = ConfigManager.Of(Energy).currencyConfig;
        generalConfig = GeneralVariablesConfig.Instance;
    }

    public void Execute()
    {
        if (playerContext.playerDataEntity is not { } player)
        {
            return;
        }

        var energy = player.energy;
        if (GameServices.Wallet.GetCurrency(Energy) >= energyConfig.initialLimit)
        {
            energy.timer = 0;
            return;
        }

        // Countdowns are told once a second.
        var last = energy.timer;
        energy.timer += Stage.Current.Clock.RealDeltaTime;
        if (MathF.Floor(energy.timer) > MathF.Floor(last))
        {
            player.ReplaceEnergy(energy.timer);
        }

        if (player.energy.timer > generalConfig.energyRefillDuration)
        {
            Refill(player.energy);
        }
    }

    private void Refill(EnergyComponent energy)
    {
        // Several intervals can be paid at once and the rest carries over: with a duration of 300,
        // a timer of 650 gives 2 and leaves 50.
        var amount = (int)(energy.timer / generalConfig.energyRefillDuration);
        energy.timer %= generalConfig.energyRefillDuration;
        var before = GameServices.Wallet.GetCurrency(Energy);
        GameServices.Wallet.AddCurrency(Energy, amount);
        // Books the growth of the balance instead of amount, so the event matches what the wallet
        // took.
        AnalyticsUtils.SendEconEarnEvent(Energy, "energy_refill", GameServices.Wallet.GetCurrency(Energy) - before, null);
        if (GameServices.Wallet.IsStorageFull(Energy))
        {
            energy.timer = 0;
        }
    }
}
