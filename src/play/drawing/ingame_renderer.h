#pragma once
#include "play/rules/play_session.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// Draws a play: the stage behind it, the lanes with their notes, gauges, counters and effects. It is the root of the
// layout "play/renderer", which a screen takes in by <play.renderer bind="…"/>; call RegisterPlayDrawing() first.
//
// A session tells it what happens, and is shown as it then stands:
//     PlaySession session(setup, context, renderer.Field, renderer);
//     renderer.Load(session);
//     session.Update(clock, touches), renderer.EndRender(session, clock);   // in each frame
class IngameRenderer : public host::Component, public PlayView {
public:
    const PlayField Field;           // where the lanes are drawn is where fingers reach them
    PlayView* controller = nullptr;  // hears what is not to be seen: sounds, the music, game over, fingers on no lane

    void Load(const PlaySession& session);   // its lanes, cards and switches
    void Clear(const PlaySession& session);  // after PlaySession::Reset: a new attempt
    void EndRender(const PlaySession& session, const PlayClock& clock);

    void SetBackground(std::shared_ptr<const host::Texture> image);  // of the song; none: the usual stage
    void SetVideo(std::shared_ptr<const host::Texture> video);       // in its place; none: the background again
    void SetTopMission(int score);                                   // to be reached; 0: none
    void SetTopScore(int score);                                     // at once
    void PlayHighQualityAnim();                                      // as the music starts
    void RenderClearEffect(const PlayState& state);                  // the song has ended, and nobody failed

    void RenderJudgement(const Note& note, uint32_t combo, bool isFirst) override;
    void RenderCoolbomb(const Note& note, bool isFirst) override;
    void RenderLongCoolbombTouch(int lane) override;
    void RenderNoteGuide(const Note& note) override;
    void HideNoteGuide(const Note& note) override;
    void RenderSide(float beat01) override;
    void PlayMissShake() override;
    void RenderFeverAndLifeGauge(FEVER level, float value, bool force) override;
    void SetTopRaveBonus(int bonus) override;
    void RenderTopView(int score) override;
    void SetSkillEffect(SkillType type, int slot) override;
    void SetSkillNameEffect(SkillType type) override;
    void SetCutin(int index) override;

    void PlaySfx(INGAME_SFX sound) override {
        if (controller) controller->PlaySfx(sound);
    }
    void StartMusic(float sec) override {
        if (controller) controller->StartMusic(sec);
    }
    void OnGameOver() override {
        if (controller) controller->OnGameOver();
    }
    void ContainsGUI(const IngameTouch& touch) override {
        if (controller) controller->ContainsGUI(touch);
    }

    static void Fields(auto& f) { Component::Fields(f); }
};

void RegisterPlayDrawing();  // its components, for layouts

}
