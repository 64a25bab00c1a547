#pragma once
#include "play/rules/enums.h"
#include "play/rules/score_data.h"

#include <array>
#include <cstdint>

namespace velmorine {

// The current state of a play session. Gauges, counters and the result are based on it.
struct PlayState {
    FEVER CurrentFeverState = FEVER::LifeGauge;
    float CurrentFeverGauge = 0, CurrentFeverGaugeNormalized = 0;
    int CurrentFeverCount = 0;
    double CurrentRaveBonusRate = 0;
    float LifeGaugeMax = 1, CurrentLifeGauge = 1, CurrentLifeGaugeNormalized = 1;
    int CurrentLifeGaugeCardPoint = 0;  // card energy applied to the life gauge

    int CurrentFeverIndex() const { return static_cast<int>(CurrentFeverState); }
    bool IsLifeMax() const { return CurrentLifeGaugeNormalized == 1; }
    float CurrentGaugeNormalized() const {  // the gauge shows life until it is full, then fever
        return IsLifeMax() ? CurrentFeverGaugeNormalized : CurrentLifeGaugeNormalized;
    }

    ScoreData Score;
    int PlayNoteCount = 0;
    uint32_t ComboCount = 0, ComboCountMax = 0;
    std::array<int, 4> JudgementCount{};                // indexed by JUDGEMENT
    std::array<int, kCardsPerUnit> SpecialNoteCount{};  // indexed by card slot
    uint32_t CollectEventItemCount = 0;
    int LongExceptCount = 0;  // notes judged Good only because their long note had ended

    using Tally = std::array<int, static_cast<int>(PlayedNote::MaxNum)>;
    std::array<Tally, 1 << kCardsPerUnit> playedNoteCount{};  // indexed by a bit mask of the slots with an active skill
    Tally oldPlayedNoteCount{};

    bool IsGameOver = false;
};

}
