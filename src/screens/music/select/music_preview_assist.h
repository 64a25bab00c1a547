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
    double fadeStart_ = 0;
    float fadeLength_ = 0, fadeVolume_ = 0;  // fadeLength_: in seconds; 0 if not fading out
};

}
