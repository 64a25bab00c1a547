/*
 * Starts and stops clips whatever state the component was left in. ForceStop() disables the
 * component, so ForcePlay() enables it again before playing. The functions accept null and then do
 * nothing.
 */
#include "engine_ext/animation.h"

namespace velmorine::EngineExtension {

void ForcePlay(host::Clips* clips, bool rewind) {
    if (!clips) return;
    clips->enabled = true;
    // Also restarts if another clip was chosen while one is playing.
    if (rewind || !clips->isPlaying() || clips->currentState() != clips->chosenState()) clips->Play();
}

void ForcePlay(host::Clips* clips, float time) {
    ForcePlay(clips, /*rewind=*/true);
    auto* clipState = clips ? clips->chosenState() : nullptr;
    if (!clipState) return;
    // The time is set after ForcePlay(), which starts from the beginning.
    clipState->time = time;
    clips->Sample();
}

void ForceStop(host::Clips* clips, bool rewind) {
    if (!clips) return;
    clips->isAutomatic = false;
    if (rewind) clips->Play();
    clips->Stop();
    clips->enabled = false;
}

void AnimationPlayAndShow(host::Clips* clips, bool play, bool isRewind) {
    if (!clips) return;
    clips->object().SetActive(play);
    if (play && (isRewind || !clips->isPlaying())) ForcePlay(clips, /*rewind=*/true);
}

}
