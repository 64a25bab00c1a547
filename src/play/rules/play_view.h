#pragma once
#include "play/rules/enums.h"
#include "play/rules/play_state.h"

namespace velmorine {

struct Note;

// Receives the events of a play session. Override only the functions you need.
class PlayView {
public:
    virtual ~PlayView() = default;

    virtual void RenderJudgement(const Note&, uint32_t /*combo*/, bool /*isFirst*/) {}
    virtual void RenderCoolbomb(const Note&, bool /*isNewHit*/) {}  // the burst effect of a hit or a combo step
    virtual void RenderLongCoolbombTouch(int /*lane*/) {}  // called each frame while a long note is held on this lane
    virtual void RenderNoteGuide(const Note&) {}
    virtual void HideNoteGuide(const Note&) {}
    virtual void RenderSide(float /*beat01*/) {}  // moves decorations with the beat
    virtual void PlayMissShake() {}

    virtual void RenderFeverAndLifeGauge(FEVER, float /*value*/, bool /*skipAnimation*/) {}
    virtual void SetTopRaveBonus(int) {}
    virtual void RenderTopView(int /*score*/) {}

    virtual void SetSkillEffect(SkillType, int /*slot*/) {}
    virtual void SetSkillNameEffect(SkillType) {}
    virtual void SetCutin(int /*index*/) {}  // index among the slots that have a card

    virtual void PlaySfx(INGAME_SFX) {}
    virtual void StartMusic(float /*sec*/) {}  // chart time at which the song begins, which may have passed
    virtual void OnGameOver() {}
};

}
