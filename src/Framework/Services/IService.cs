namespace Quorvel.Framework.Services;

/// <summary>A framework service. The registry wakes and starts it once, after its dependencies have started.</summary>
public interface IService
{
    void Wake();
    void Start();
    void Destroy();
}
