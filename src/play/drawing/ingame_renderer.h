#pragma once
#include "play/drawing/coolbomb.h"
#include "play/drawing/fever_fx.h"
#include "play/drawing/skill_fx.h"
#include "play/rules/ingame_loading_gem_data.h"
#include "play/rules/play_session.h"
#include "widgets/hud/number.h"
#include "widgets/image/batch_sprite_sorter.h"

namespace velmorine {

class FanSprite;

// The text and combo count shown for a judgement.
class JudgeFx : public host::Component {
public:
    UICache Text, Combo;
    Ref<UINumber> ComboNum;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Text", &JudgeFx::Text), visit("Combo", &JudgeFx::Combo, true);
        visit("ComboNum", &JudgeFx::ComboNum, true);
    }
};

// The parts of one of the 13 lanes, from the layout "play/lanes/lane".
class PlayLane : public host::Component {
public:
    UICache TouchTrack;       // lights up while the lane is pressed
    UICache track;            // the lane's line
    UICache BottomCircleEff;  // parent of `track` and `foot`; hidden if the chart doesn't use the lane
    UICache Guide;            // a light that appears as a note approaches
    Ref<host::SceneObject> foot;
    Ref<UIWidget> target;
    Ref<Coolbomb> NoteCoolbomb, LongNoteCoolbomb, SpecialNoteCoolBomb;
    static void VisitFields(auto& visit) {
        using Self = PlayLane;
        Component::VisitFields(visit), visit("TouchTrack", &Self::TouchTrack), visit("track", &Self::track);
        visit("BottomCircleEff", &Self::BottomCircleEff), visit("Guide", &Self::Guide), visit("foot", &Self::foot);
        visit("target", &Self::target), visit("NoteCoolbomb", &Self::NoteCoolbomb);
        visit("LongNoteCoolbomb", &Self::LongNoteCoolbomb), visit("SpecialNoteCoolBomb", &Self::SpecialNoteCoolBomb);
    }
};

// Draws a play session: the stage, the lanes with their notes, gauges, counters and effects. It is the root of the
// layout "play/renderer", which a screen includes with <play.renderer bind="…"/>. Call RegisterPlayDrawing() first.
//
// The session reports its events to the renderer, and EndRender draws its state in each frame:
//     PlaySession session(setup, context, renderer.Field, renderer);
//     renderer.Load(session);
//     session.Update(clock, touches), renderer.EndRender(session, clock);   // in each frame
class IngameRenderer : public host::Component, public PlayView {
public:
    const PlayField Field;           // used for drawing and for touches
    PlayView* controller = nullptr;  // receives the events that aren't drawn: sounds, the start of the music, game over

    void Load(const PlaySession& session);   // prepares the renderer for a new session
    void Clear(const PlaySession& session);  // call after PlaySession::Reset
    void EndRender(const PlaySession& session, const PlayClock& clock);

    void SetPaused(bool isPaused);  // pauses or resumes all animations

    // A null `image` shows the default stage. `showsCrowd` adds a crowd in front of the image.
    void SetBackground(std::shared_ptr<const host::Texture> image, bool showsCrowd);
    void SetVideo(std::shared_ptr<const host::Texture> videoTexture);  // replaces the background; null restores it
    // Sets the cut-in pictures, one per card in slot order. Cards with an empty picture keep the artist's portrait.
    void SetCutinPictures(std::vector<host::Sprite> pictures);
    void SetCollectEventIcon(const host::Sprite& icon);
    void SetupSpecialNoteAnimations(const IngameLoadingGemData& data);  // optional: each slot has default animations
    void SetTopMission(int targetScore);                                // hidden if 0 or less
    void PlayHighQualityAnim();                                         // only shown for high-quality songs
    void RenderClearEffect(const PlayState& state);                     // call when a song ends without a game over

    void RenderJudgement(const Note& note, uint32_t combo, bool isFirst) override;
    void RenderCoolbomb(const Note& note, bool isNewHit) override;
    void RenderLongCoolbombTouch(int lane) override;
    void RenderLongCoolbomb(int left, int right) { RenderLongCoolbombTouch(left), RenderLongCoolbombTouch(right); }
    void RenderNoteGuide(const Note& note) override;
    void HideNoteGuide(const Note& note) override;
    void RenderSide(float beat01) override;
    void PlayMissShake() override;
    void StopMissShake();
    bool IsMissShakeAnimPlaying() const { return missShakeSecLeft_ > 0; }
    void RenderFeverAndLifeGauge(FEVER fever, float value, bool skipAnimation) override;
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

    // Also used by FeverFx
    int FeverLevel = 0;  // the gauge's current level, as a FEVER value
    void ShowFeverText(const std::string& spriteName, float speed);

    void OnCreated() override;
    void OnDestroyed() override { atlas_->Release(); }
    static void VisitFields(auto& visit) {
        using Self = IngameRenderer;
        Component::VisitFields(visit);
        // Elements of the stage
        visit("Artists", &Self::Artists), visit("stage", &Self::stage), visit("BG", &Self::BG);
        visit("bgBase", &Self::bgBase), visit("bottomBar", &Self::bottomBar), visit("video", &Self::video);
        visit("videoLines", &Self::videoLines), visit("LaneRoot", &Self::LaneRoot);
        visit("MissShakeAnimTrans", &Self::MissShakeAnimTrans), visit("HudBase", &Self::HudBase);
        visit("Sides", &Self::Sides), visit("crowds", &Self::crowds), visit("Lights", &Self::Lights);
        visit("OtherLights", &Self::OtherLights);
        // Elements that draw notes and particles
        visit("NoteBatchSorter", &Self::NoteBatchSorter), visit("NoteBatchSprite", &Self::NoteBatchSprite);
        visit("LineBatchPolySprite", &Self::LineBatchPolySprite), visit("GlowBatchSorter", &Self::GlowBatchSorter);
        visit("GlowBatchPolySprite", &Self::GlowBatchPolySprite), visit("NoteCutOut", &Self::NoteCutOut);
        visit("LineCutOut", &Self::LineCutOut), visit("ParticleBatchSorter", &Self::ParticleBatchSorter);
        // Gauges for life and fever
        visit("FeverFxs", &Self::FeverFxs), visit("FeverText", &Self::FeverText);
        visit("LifeGaugeEraseBack", &Self::LifeGaugeEraseBack);
        visit("LifeGaugeEraseBackAction", &Self::LifeGaugeEraseBackAction), visit("GaugeSiren", &Self::GaugeSiren);
        visit("UltraRaveParticles", &Self::UltraRaveParticles), visit("TopRaveBonusBase", &Self::TopRaveBonusBase);
        visit("TopRaveBonus", &Self::TopRaveBonus), visit("TopRaveBonusEffect", &Self::TopRaveBonusEffect);
        // Judgements, scores, skills and cut-ins
        visit("Judges", &Self::Judges), visit("TopScoreBase", &Self::TopScoreBase), visit("TopScore", &Self::TopScore);
        visit("TopMissionBase", &Self::TopMissionBase), visit("TopMission", &Self::TopMission);
        visit("CollectInfo", &Self::CollectInfo), visit("CollectIcon", &Self::CollectIcon);
        visit("CollectNum", &Self::CollectNum), visit("HighQuality", &Self::HighQuality);
        visit("SpecialNoteSpeech", &Self::SpecialNoteSpeech), visit("SpecialArtist", &Self::SpecialArtist);
        visit("SpeechLines", &Self::SpeechLines), visit("SkillFxs", &Self::SkillFxs);
        visit("SkillNameFxObj", &Self::SkillNameFxObj), visit("clearEffect", &Self::clearEffect);
        visit("allCombo", &Self::allCombo), visit("allPerfect", &Self::allPerfect);
    }

private:
    struct SpecialNoteResourceData {
        int StartIndex = 0;  // index of the first of its 12 frames in NoteBatchSprite
        int face = 0;        // index of the artist's face in NoteBatchSprite, or of a star if there is none
    };

    void PrepareSprites();
    void MakeLanes();

    void RenderVideo();

    // Notes and touch lights, drawn in notes.cpp
    void RenderNotes(const PlaySession& session, const PlayClock& clock);
    void RenderNote(const Note& note, float beat01);
    void RenderLongLine(const PlaySession::LongLine& line, float noteScale, float beat01);
    struct Ribbon {
        host::Vec2 farEnd, farHalfWidth, nearEnd, nearHalfWidth;
    };
    void RenderLongGlow(const PlaySession::LongLine& line, const Ribbon& ribbon, float beat01);
    void RenderTrack(std::span<const TrackInfo, kLaneCount> tracks);

    // Gauges, particles and lights, drawn in gauges.cpp
    void RenderGauges();
    void RenderFeverAndLifeGaugeFirst();
    void ChangeFeverLevel(int level, bool skipAnimation);
    void RenderGaugeSiren(bool on);
    void ShowTopRaveBonus();
    void HideTopRaveBonus(bool skipAnimation);
    void RenderParticles();
    void RenderLights();

    // Feedback for the player, drawn in feedback.cpp
    void RenderTopScores();
    void SetTopScore(int score);
    void RenderMissShake();

    std::vector<std::string> Artists;  // art names of the portraits, indexed by artist code
    int firstFace_ = 0;                // index of the first face in NoteBatchSprite
    UICache stage, BG, bgBase, bottomBar, HudBase;
    UICache video, videoLines;  // videoLines: the lines of the lanes while a video is shown
    Ref<host::SceneObject> LaneRoot, MissShakeAnimTrans;
    std::vector<UICache> crowds;
    std::vector<UICache> Sides;  // decorations that move with the beat
    std::vector<Ref<UIWidget>> Lights, OtherLights;
    std::array<PlayLane*, kLaneCount> lanes_{};

    Ref<UIBatchSpriteSorter> NoteBatchSorter, GlowBatchSorter, ParticleBatchSorter;
    Ref<UIBatchSprite> NoteBatchSprite;
    Ref<UIBatchPolySprite> LineBatchPolySprite, GlowBatchPolySprite;
    float NoteCutOut = 0.5f, LineCutOut = 0.5f;
    std::array<SpecialNoteResourceData, kCardsPerUnit> SpecialNoteResources;

    std::vector<Ref<FeverFx>> FeverFxs;
    FeverFx* FeverFxSelected = nullptr;
    float FeverFadeOutTime = 1.5f, FeverFadeInTime = 1.5f;
    UICache FeverText, GaugeSiren, TopRaveBonusBase, TopRaveBonusEffect;
    Ref<UIFrameAnimationGauge> LifeGaugeEraseBack;
    UIGaugeNormalizedAction LifeGaugeEraseBackAction;
    std::vector<UICache> UltraRaveParticles;
    Ref<UINumber> TopRaveBonus;
    bool IsShowTopRaveBonus = false;
    host::Color lightColor_, otherLightColor_;

    std::vector<Ref<JudgeFx>> Judges;
    UICache TopScoreBase, TopMissionBase, CollectInfo, CollectIcon, HighQuality;
    Ref<UINumber> TopScore, TopMission, CollectNum;
    UICache SpecialNoteSpeech, SpecialArtist;
    std::vector<UICache> SpeechLines;
    std::vector<Ref<SkillFx>> SkillFxs;
    Ref<SkillNameFx> SkillNameFxObj;
    UICache clearEffect, allCombo, allPerfect;
    struct {
        double startTime = 0;
        int oldScore = 0, newScore = 0;
        bool isRunning = false;
    } topScoreAnim_;
    float MissShakeAnimPower = 10, MissShakeAnimAccel = 2, MissShakeAnimSec = 0.5f, missShakeSecLeft_ = 0;

    struct Cutin {
        host::Sprite picture;
        int artist = -1;
    };
    std::vector<Cutin> cutins_;  // one per card, in slot order
    UIAtlas* atlas_ = nullptr;   // sprites of the play screen
    bool hasParticles_ = false, isHighQuality_ = false, isPaused_ = false;
};

void RegisterPlayDrawing();

}
