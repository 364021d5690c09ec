/*
 * Fixed strings without logic: two keys for the mute switches, and the names of a settings section
 * and its entries, which must match the stored data exactly.
 */
namespace Quorvel.Shadeforge;

public static class AudioServiceConsts
{
    public const string PERSISTENCY__MUSIC_MUTED = "music_muted";
    public const string PERSISTENCY__EFFECTS_MUTED = "effects_muted";

    /// <summary>The settings section with the sound table.</summary>
    public static class Context
    {
        public const string NAME = "AudioService";
        public const string CLIPS = "audio_data_list";
        public const string GROUPS = "audio_group_list";
        public const string DELAYS = "audio_delay_offset_dictionary";
    }
}
