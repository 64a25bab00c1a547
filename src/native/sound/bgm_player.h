#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// The music of the screens: entries by name, mostly one. A name stands under the music folder, or is a whole address.
class BgmPlayer {
public:
    static inline bool isBGM = true;          // switched off, music plays silently, from the next volume on
    static inline bool isEffectSound = true;  // for effects and voices

    static void Create(const std::string& bgmFolder);  // once, until Destroy
    static void Destroy();
    static void Update();  // lets go of what has ended

    // What plays under that name already goes on as it is. Null if it can't be opened.
    static MinaAudio* Play(const std::string& name, bool loop, float volume, bool isStreaming, bool useBaseFolder,
                           const MinaAudio::LogFunction& error = MinaAudio::Error);
    // Ends all others first, and is what PlaySaveBgm plays again. Always from the music folder.
    static MinaAudio* PlaySingle(const std::string& name, bool loop, float volume, bool isStreaming);
    static MinaAudio* PlaySaveBgm(float volume);
    static bool Preload(const std::string& name, bool isStreaming, bool useBaseFolder,
                        const MinaAudio::LogFunction& error = MinaAudio::Error);  // for a later Play

    static std::string GetPath(const std::string& name, bool useBaseFolder);
    // Music that is no entry, but belongs to the caller. Null if it can't be opened.
    static std::unique_ptr<MinaAudio> LoadAndPlayStreamingAudio(const std::string& path, bool isLoop, float volume);

    static bool Stop(const std::string& name);
    static void StopAll();
    static void StopAllWithoutSelectedBgm(const std::string& without);
    static bool IsPlaying(const std::string& name) { return FindIndex(name) >= 0; }
    static int FindIndex(const std::string& name);  // of the first, -1 if there is none
    static int Count();
    static MinaAudio* GetAt(int index);  // null outside

    // A voice stacks the volumes, sets a lower one, and pops them when it ends; the last of several brings them back.
    // Previews of songs can be left alone.
    static void SetVolume(float volume, bool withoutPreviewMusic);
    static void StackVolume(bool withoutPreviewMusic);
    static void PopVolume(bool withoutPreviewMusic);
    // All three, for as long as it lives: also where the routine that lets somebody speak is cancelled.
    struct Lowered {
        explicit Lowered(float volume) { StackVolume(false), SetVolume(volume, false); }
        Lowered(const Lowered&) = delete;
        ~Lowered() { PopVolume(false); }
    };

    static void PauseAll();
    static void ResumeAll();
    static void TerminateMina();  // ends all music and the sound library
    static void InitMina();       // brings the library back
};

}
