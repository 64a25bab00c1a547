#pragma once
#include "play/rules/enums.h"
#include "play/rules/score_data.h"

#include <array>
#include <cstdint>

namespace velmorine {

// How a play stands: all that counters and gauges show, and what its result is made of.
struct PlayState {
    FEVER CurrentFeverState = FEVER::LifeGauge;
    float CurrentFeverGauge = 0, CurrentFeverGaugeNormalized = 0;
    int CurrentFeverCount = 0;
    double CurrentRaveBonusRate = 0;
    float LifeGaugeMax = 1, CurrentLifeGauge = 1, CurrentLifeGaugeNormalized = 1;
    int CurrentLifeGaugeCardPoint = 0;  // energy that a card has given to the gauge

    int CurrentFeverIndex() const { return static_cast<int>(CurrentFeverState); }
    bool IsLifeMax() const { return CurrentLifeGaugeNormalized == 1; }
    float CurrentGaugeNormalized() const {  // there is one gauge: life until it is full, then fever
        return IsLifeMax() ? CurrentFeverGaugeNormalized : CurrentLifeGaugeNormalized;
    }

    ScoreData Score;
    int PlayNoteCount = 0;
    uint32_t ComboCount = 0, ComboCountMax = 0;
    std::array<int, 4> JudgementCount{};            // by JUDGEMENT
    std::array<int, kUnitSize> SpecialNoteCount{};  // by the card's slot
    uint32_t CollectEventItemCount = 0;
    int LongExceptCount = 0;  // notes that got a Good because their long note had ended

    using Tally = std::array<int, static_cast<int>(PlayedNote::MaxNum)>;
    std::array<Tally, 1 << kUnitSize> playedNoteCount{};  // by the set of cards whose skills were active
    Tally oldPlayedNoteCount{};

    bool IsGameOver = false;
};

}
