#include "engine_ext/animation.h"

namespace velmorine::EngineExtension {

void ForcePlay(host::Clips* anim, bool rewind) {
    if (!anim) return;
    anim->enabled = true;
    if (rewind || !anim->playing()) anim->Play();
}

void ForcePlay(host::Clips* anim, float time) {
    if (!anim) return;
    ForcePlay(anim, true);
    if (auto* state = anim->current()) state->time = time;
    anim->Sample();
}

void ForceStop(host::Clips* anim, bool rewind) {
    if (!anim) return;
    if (auto* first = anim->current() ? nullptr : anim->Find(anim->start)) anim->Choose(*first);
    anim->start.clear();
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
