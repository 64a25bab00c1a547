#pragma once
#include "play/rules/enums.h"
#include "play/rules/skill_data_wrapper.h"
#include "records/enums.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace velmorine {

// The card data that a play session needs.
struct IngameCard {
    int Grade = 0, Level = 0, Score = 0, Energy = 0;
    int16_t attribute = 0;
    bool IsPrism = false, IsSign = false;
    float SpecialEffectPower = 0;                 // bonus as a percentage of `Score`
    std::optional<SkillDataWrapper::Data> skill;  // empty if the card has no skill
    int16_t artist = -1;                          // the artist shown for the card, or -1 if none
};

// Features that can be switched on or off for a play session.
struct PlayFlags {
    bool EnableHud = true, EnableMiss = true, EnableJudgement = true, EnableCoolbomb = true, EnableCoolbombLong = true;
    bool EnableNoteGuide = true, EnableCardData = true, EnableTopScore = true, EnableMission = true;
    bool EnableRaveAndGauge = true;  // whether hits and misses change life and fever
    bool EnableRaveFx = true, EnableRaveParticle = true, EnableNetwork = true;
    bool IsCustomMode = false;  // the calibration screen, not the play screen, starts the chart
    bool IsTutorialPlay = false, IsSyncMode = false, IsLogin = false, IsInvincible = false;
    bool IsGameSettingAutoSync = false;

    // Returns the defaults for a mode. The player can't fail in the tutorial or in calibration.
    static PlayFlags ForMode(PLAYMODE_TYPE mode, bool isLogin, bool isTutorial);
};

// A song and the locations of its files.
struct PlaySong {
    int16_t code = -1;
    std::string title;
    std::string chart, sound, video;  // locations of the files; `video` may be empty
    int16_t attribute = 0;
    bool isHighQuality = false;
    double ThreeStarMaxMiss = 0, TwoStarMaxMiss = 0, OneStarMaxMiss = 0;  // misses allowed, as a percentage of notes
};

// All the settings for a play session, including its song and cards.
struct PlaySetup {
    PlaySong song;
    Difficult difficulty = Difficult::EASY;
    PLAYMODE_TYPE playMode = PLAYMODE_TYPE::Game;
    GAMELIVEMODE_TYPE liveMode = GAMELIVEMODE_TYPE::IMAGE_MODE;
    std::array<std::optional<IngameCard>, kCardsPerUnit> cards;  // slots may be empty
    PlayFlags flags;

    static constexpr float SYNC_TIME = 0.04f;  // seconds per step of `noteSync`
    int noteSync = 0;                          // extra delay of the notes on screen, in units of SYNC_TIME
    float calibration = 0;                     // extra delay of expected touches, in seconds
    float noteScale = 1;
    float LoadedSpeed = 1;  // note speed; at 2, notes reach the judgement line in half the time
    int missionValue = 0;   // target score, or 0 if none
    bool isCollectEvent = false;
    uint32_t seed = 0;  // seeds all random choices in the rules, so that a session can be reproduced

    bool TestCardSytemValue = false;  // for development: starts with TestLifeGaugePoint as card energy
    int TestLifeGaugePoint = 100;

    static constexpr float baseNoteSyncSec = 0.08f, baseCalibrationSec = 0.1f;  // added to the player's settings
    float NoteSyncSec() const { return static_cast<float>(noteSync) * SYNC_TIME + baseNoteSyncSec; }
    float CalibrationSec() const { return calibration + baseCalibrationSec; }
};

}
