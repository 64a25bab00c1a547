#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

struct Song;

// Plays one song preview at a time, in a loop.
class MusicPreviewAssist {
public:
    ~MusicPreviewAssist() { StopPreview(); }
    void PlayPreview(const Song* song);  // does nothing if this preview is already playing
    void StopPreview();
    void StopPreviewWithFadeOut(float seconds);
    void UpdateStopPreviewVolume();  // continues the fade-out; call this every frame

private:
    int16_t previewMusicCode = -1;
    Ref<MinaAudio> previewHandle;
    double fadeStartTime_ = 0;
    float fadeSeconds_ = 0, fadeStartVolume_ = 0;  // `fadeSeconds_`: 0 if not fading out
};

}
