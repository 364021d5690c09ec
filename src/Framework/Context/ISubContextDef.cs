namespace Quorvel.Framework;

/// <summary>A service's settings section: writes its defaults and tells whether it is complete.</summary>
public interface ISubContextDef
{
    void Init();
    bool Validate(out string i_notValidatedReason);
}
