using Quorvel.Engine;

namespace Quorvel.Framework.Logger;

/// <summary>A named source of log lines with a switch per level. Everything but Verbose starts switched on.</summary>
public sealed class Category(string category)
{
    private readonly bool[] activityStates = [false, true, true, true, true, true, true];

    public string GetName() => category;

    public override string ToString() => category;

    public bool IsEnabled(LogLevel level) => activityStates[(int)level];

    public void SetEnabled(LogLevel level, bool state) => activityStates[(int)level] = state;

    /// <summary>Applies a rule such as "Store.debug|info=false"; answers whether it changed anything here.</summary>
    public bool SetFilterRule(string rule)
    {
        var affected = LoggerRuleProcessor.GetAffectedLogLevelsByRule(rule, category);
        foreach (var (level, state) in affected)
        {
            SetEnabled(level, state);
            EngineLog.Info($"[Category] Setting Log Level: {level} -> {(state ? "YES" : "NO")}");
        }

        return affected.Count > 0;
    }
}
