#pragma once
#include "play/rules/enums.h"
#include "play/rules/skill_data_wrapper.h"
#include "records/enums.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace velmorine {

// What a card of the unit brings into a play.
struct IngameCard {
    int Grade = 0, Level = 0, Score = 0, Energy = 0;
    int16_t attribute = 0;
    bool IsPrism = false, IsSign = false;
    float SpecialEffectPower = 0;                 // percent of the score
    std::optional<SkillDataWrapper::Data> skill;  // one without it has no skill
    int16_t artist = -1;                          // whose picture stands for the card; -1: nobody's
};

// The parts of the play that can be switched off.
struct PlaySwitches {
    bool EnableHud = true, EnableMiss = true, EnableJudgement = true, EnableCoolbomb = true, EnableCoolbombLong = true;
    bool EnableNoteGuide = true, EnableCardData = true, EnableTopScore = true, EnableMission = true;
    bool EnableRaveAndGauge = true;  // life and fever
    bool EnableRaveFx = true, EnableRaveParticle = true, EnableNetwork = true;
    bool IsCustomMode = false;  // the calibration run starts the chart, not the play itself
    bool IsTutorialPlay = false, IsSyncMode = false, IsLogin = false, IsInvincible = false;
    bool IsGameSettingAutoSync = false;

    // As a play of that kind wants them. In the tutorial nobody fails.
    static PlaySwitches For(PLAYMODE_TYPE mode, bool isLogin, bool isTutorial);
};

// A song and the addresses of its files.
struct PlaySong {
    int16_t code = -1;
    std::string title;
    std::string chart, sound, video;  // no video: the background is shown
    int16_t attribute = 0;
    bool isHighQuality = false;
    double ThreeStarMaxMiss = 0, TwoStarMaxMiss = 0, OneStarMaxMiss = 0;  // percent of the notes
};

// All that is chosen before a play. The same value can be played again.
struct PlaySetup {
    PlaySong song;
    Difficult difficulty = Difficult::EASY;
    PLAYMODE_TYPE playMode = PLAYMODE_TYPE::Game;
    GAMELIVEMODE_TYPE liveMode = GAMELIVEMODE_TYPE::IMAGE_MODE;
    std::array<std::optional<IngameCard>, kUnitSize> cards;  // slots may be empty
    PlaySwitches switches;

    static constexpr float SYNC_TIME = 0.04f;  // seconds
    int noteSync = 0;                          // so many times that, notes are shown later
    float calibration = 0;                     // seconds by which touches are expected later
    float noteScale = 1;
    float LoadedSpeed = 1;  // of the notes, which are in view for so much shorter a time
    int missionValue = 0;   // the score to reach; 0: none
    bool isCollectEvent = false;
    uint32_t seed = 0;  // of all chance in the play: the same play again with the same seed

    bool TestCardSytemValue = false;  // for development: each attempt begins as if a card had given the gauge so much
    int TestLifeGaugePoint = 100;

    float NoteSyncSec() const { return static_cast<float>(noteSync) * SYNC_TIME + 0.08f; }
    float CalibrationSec() const { return calibration + 0.1f; }
};

}
