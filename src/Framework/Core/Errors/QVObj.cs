namespace Quorvel.Framework.Core;

public interface IValidatable
{
    bool Validate();
}

/// <summary>Base of the framework's data records; the text form is the record's JSON.</summary>
public abstract class QVObj : IValidatable
{
    public override string ToString() => QVJson.Serialize(this);

    public abstract bool Validate();
}
