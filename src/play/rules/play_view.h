#pragma once
#include "play/rules/enums.h"
#include "play/rules/play_state.h"

namespace velmorine {

struct Note;

// Is told what happens in a play, in the order in which it happens, while the frame is being worked out. What it
// doesn't care for it leaves out.
class PlayView {
public:
    virtual ~PlayView() = default;

    virtual void RenderJudgement(const Note&, uint32_t /*combo*/, bool /*isFirst*/) {}
    virtual void RenderCoolbomb(const Note&, bool /*isFirst*/) {}  // the burst of a hit
    virtual void RenderLongCoolbombTouch(int /*lane*/) {}          // in every frame in which a long note is held there
    virtual void RenderNoteGuide(const Note&) {}
    virtual void HideNoteGuide(const Note&) {}
    virtual void RenderSide(float /*beat01*/) {}  // 30 times a second
    virtual void PlayMissShake() {}

    virtual void RenderFeverAndLifeGauge(FEVER, float /*value*/, bool /*force*/) {}
    virtual void SetTopRaveBonus(int) {}
    virtual void RenderTopView(int /*score*/) {}

    virtual void SetSkillEffect(SkillType, int /*slot*/) {}
    virtual void SetSkillNameEffect(SkillType) {}
    virtual void SetCutin(int /*index*/) {}  // among the cards that are there

    virtual void PlaySfx(INGAME_SFX) {}
    virtual void StartMusic(float /*sec*/) {}  // its beginning lies there in the chart, now or a little earlier
    virtual void OnGameOver() {}
};

}
