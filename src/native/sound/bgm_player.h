#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// Plays background music, usually one piece at a time. Each piece is identified by its name, which is a path in the
// music folder, or a full path or URI if `useBaseFolder` is false.
class BgmPlayer {
public:
    static inline bool isBGM = true;          // if false, music is silent; takes effect when a volume is next set
    static inline bool isEffectSound = true;  // if false, sound effects and voices are muted

    static void Create(const std::string& bgmFolder);  // throws if the player is already open
    static void Destroy();
    static void Update();  // removes music that has ended

    // If `name` is already playing, the music continues unchanged. Returns null if it can't be played.
    static MinaAudio* Play(const std::string& name, bool loop, float volume, bool isStreaming, bool useBaseFolder,
                           const MinaAudio::LogFunction& error = MinaAudio::Error);
    // Stops all other music first, and remembers this piece for PlaySaveBgm. `name` is always a path in the music
    // folder.
    static MinaAudio* PlaySingle(const std::string& name, bool loop, float volume, bool isStreaming);
    static MinaAudio* PlaySaveBgm(float volume);
    static bool Preload(const std::string& name, bool isStreaming, bool useBaseFolder,
                        const MinaAudio::LogFunction& error = MinaAudio::Error);

    static std::string GetPath(const std::string& name, bool useBaseFolder);
    // Plays music that the caller owns instead of this class. Returns null if the file can't be opened.
    static std::unique_ptr<MinaAudio> LoadAndPlayStreamingAudio(const std::string& path, bool isLoop, float volume);

    static bool Stop(const std::string& name);
    static void StopAll();
    static void StopAllWithoutSelectedBgm(const std::string& exceptName);
    static bool IsPlaying(const std::string& name) { return FindIndex(name) >= 0; }
    static int FindIndex(const std::string& name);  // index of the first match, or -1
    static int Count();
    static MinaAudio* GetAt(int index);  // null if out of range

    // To play a voice over music, call StackVolume, then SetVolume with a lower volume, and PopVolume when the voice
    // ends. If several voices overlap, the last PopVolume restores the volume. Previews of songs can be excluded.
    static void SetVolume(float volume, bool withoutPreviewMusic);
    static void StackVolume(bool withoutPreviewMusic);
    static void PopVolume(bool withoutPreviewMusic);
    // Lowers the music volume while this object exists. The volume is restored even if the coroutine that plays the
    // voice is cancelled.
    struct VolumeReduction {
        explicit VolumeReduction(float volume) { StackVolume(false), SetVolume(volume, false); }
        VolumeReduction(const VolumeReduction&) = delete;
        ~VolumeReduction() { PopVolume(false); }
    };

    static void PauseAll();
    static void ResumeAll();
    static void TerminateMina();  // stops all music and closes the sound library
    static void InitMina();       // reopens the sound library if it is closed
};

}
