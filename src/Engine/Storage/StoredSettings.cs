namespace Quorvel.Engine.Storage;

/// <summary>
/// Whole numbers, floats and texts by name. A name has one value: setting another kind replaces it, and asking
/// for another kind than was set gives 0 or the empty text. This one keeps them in memory only.
/// </summary>
public class StoredSettings
{
    protected Dictionary<string, object> Values { get; } = [];

    public bool Has(string name) => Values.ContainsKey(name);

    public int GetInt(string name) => Values.GetValueOrDefault(name) is int value ? value : 0;
    public float GetFloat(string name) => Values.GetValueOrDefault(name) is float value ? value : 0;
    public string GetText(string name) => Values.GetValueOrDefault(name) as string ?? "";

    public void SetInt(string name, int value) => Values[name] = value;
    public void SetFloat(string name, float value) => Values[name] = value;
    public void SetText(string name, string value) => Values[name] = value;

    public void Delete(string name) => Values.Remove(name);
    public void DeleteAll() => Values.Clear();

    /// <summary>Makes the values outlast the program, where they are kept on disk. An <see cref="IOException"/> says that they will not.</summary>
    public virtual void Save()
    {
    }
}
