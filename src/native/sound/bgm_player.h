#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// Plays background music. A piece of music is identified by its path in the music folder or, if `useBaseFolder` is
// false, by its full path or URI.
class BgmPlayer {
public:
    // Whether music is enabled in the settings. Changes take effect the next time the volume is set.
    static inline bool isBGM = true;
    static inline bool isEffectSound = true;  // whether sound effects and voices are enabled in the settings

    static void Create(const std::string& bgmFolder);  // throws std::logic_error if the player is already open
    static void Destroy();
    static void Update();  // removes music that has ended

    // Plays music. If it is already playing, it continues unchanged. Returns null on failure.
    static MinaAudio* Play(const std::string& name, bool loop, float volume, bool isStreaming, bool useBaseFolder,
                           const MinaAudio::LogFunction& error = MinaAudio::Error);
    // Stops all other music and plays this piece, which PlaySaveBgm() can later play again.
    static MinaAudio* PlaySingle(const std::string& name, bool loop, float volume, bool isStreaming);
    static MinaAudio* PlaySaveBgm(float volume);
    static bool Preload(const std::string& name, bool isStreaming, bool useBaseFolder,
                        const MinaAudio::LogFunction& error = MinaAudio::Error);

    static std::string GetPath(const std::string& name, bool useBaseFolder);
    // Plays music until it ends or the returned object is destroyed. Returns null if the file can't be opened.
    static std::unique_ptr<MinaAudio> LoadAndPlayStreamingAudio(const std::string& path, bool isLoop, float volume);

    static bool Stop(const std::string& name);
    static void StopAll();
    static void StopAllWithoutSelectedBgm(const std::string& exceptName);
    static bool IsPlaying(const std::string& name) { return FindIndex(name) >= 0; }
    static int FindIndex(const std::string& name);  // returns the index of the music with this name, or -1
    static int Count();
    static MinaAudio* GetAt(int index);  // returns null if the index is invalid

    // To play a voice over the music, call StackVolume, SetVolume with a lower volume and, when the voice has ended,
    // PopVolume. If several voices overlap, the last PopVolume restores the volume.
    static void SetVolume(float volume, bool withoutPreviewMusic);
    static void StackVolume(bool withoutPreviewMusic);
    static void PopVolume(bool withoutPreviewMusic);
    // Lowers the volume of the music while this object exists.
    struct VolumeReduction {
        explicit VolumeReduction(float volume) { StackVolume(false), SetVolume(volume, false); }
        VolumeReduction(const VolumeReduction&) = delete;
        ~VolumeReduction() { PopVolume(false); }
    };

    static void PauseAll();
    static void ResumeAll();
    static void TerminateMina();  // stops all music and closes the sound library
    static void InitMina();       // opens the sound library again
};

}
