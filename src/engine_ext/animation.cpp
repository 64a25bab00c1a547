#include "engine_ext/animation.h"

namespace velmorine::EngineExtension {

void ForcePlay(host::Clips* anim, bool rewind) {
    if (!anim) return;
    anim->enabled = true;
    if (rewind || !anim->playing() || anim->current() != anim->chosen()) anim->Play();
}

void ForcePlay(host::Clips* anim, float time) {
    ForcePlay(anim, true);
    auto* state = anim ? anim->chosen() : nullptr;
    if (!state) return;
    state->time = time;
    anim->Sample();
}

void ForceStop(host::Clips* anim, bool rewind) {
    if (!anim) return;
    anim->isAutomatic = false;
    if (rewind) anim->Play();
    anim->Stop();
    anim->enabled = false;
}

void AnimationPlayAndShow(host::Clips* thiz, bool play, bool isRewind) {
    if (!thiz) return;
    thiz->object().SetActive(play);
    if (play && (isRewind || !thiz->playing())) ForcePlay(thiz, true);
}

}
