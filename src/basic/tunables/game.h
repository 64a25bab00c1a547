/*
 * Sets the starting values for balancing a song: note counts, judgement scores, difficulty
 * bonuses, fever thresholds and the life gauge. They are static inline variables, so the whole
 * program shares one copy, and an assignment anywhere changes what later reads see. Code should
 * therefore read a value when it needs it instead of keeping a copy from startup.
 */
#pragma once
#include <limits>

namespace velmorine {

// Some of these values are overridden by content/texts/config.csv.
struct GameTunables {
    static inline int SpecialNoteCountEasy = 15;
    static inline int SpecialNoteCountNormal = 20;
    static inline int SpecialNoteCountHard = 25;
    static inline float JudgementScoreMiss = 0;
    static inline float JudgementScoreGood = 0.3f;
    static inline float JudgementScorePerfect = 0.5f;
    static inline float JudgementScoreSuperPerfect = 0.7f;
    static inline int CardBalanceValue = 3;
    static inline int NoteBalanceValue = 10'000;
    // The f suffix rounds to float before the value widens to double, so this holds about
    // 0.0299999993. Comparing it with the double 0.03 using == gives false.
    static inline double DifficultyBonusEasy = 0.03f;
    static inline double DifficultyBonusNormal = 0.07f;
    static inline double DifficultyBonusHard = 0.1f;
    static inline double FeverLevel_1_Score = 0.3f;
    static inline double FeverLevel_2_Score = 0.5;
    static inline double FeverLevel_3_Score = 0.7f;
    static inline double FeverLevel_4_Score = 0.9f;
    // No int can exceed this starting value, so a count can't pass it until it is lowered.
    static inline int FeverLevelEnterCount = std::numeric_limits<int>::max();
    static inline float FeverLevel_1_Enter = 4;
    static inline float FeverLevel_2_Enter = 5;
    static inline float FeverLevel_3_Enter = 6;
    static inline float FeverLevel_4_Enter = 7;
    static inline float FeverLevel_5_Enter = 8;
    static inline float LifeGaugeMax = 5000;
    static inline float LifeGaugeEasyPenalty = 10;
    static inline float LifeGaugeEasyRecover = 1;
    static inline float LifeGaugeEasyCardPenalty = 0.05f;
    static inline float LifeGaugeEasyCardRecover = 0.05f;
    static inline float LifeGaugeNormalPenalty = 20;
    static inline float LifeGaugeNormalRecover = 0.5f;
    static inline float LifeGaugeNormalCardPenalty = 0.05f;
    static inline float LifeGaugeNormalCardRecover = 0.05f;
    static inline float LifeGaugeHardPenalty = 30;
    // Penalty divided by recovery rises with difficulty: 10 / 1 = 10, 20 / 0.5 = 40, and here 30 /
    // 0.3334, about 90.
    static inline float LifeGaugeHardRecover = 0.3334f;
    static inline float LifeGaugeHardCardPenalty = 0.05f;
    static inline float LifeGaugeHardCardRecover = 0.05f;
    static inline float JudgementLifeGood = 0;
    static inline float JudgementLifePerfect = 1;
    static inline float JudgementLifeSuperPerfect = 1;
    static inline int continueDiamondCost = 0;  // price of continuing a failed song
};

}
