#pragma once
#include "play/rules/enums.h"
#include "play/rules/play_setup.h"

#include <array>
#include <cstdint>
#include <span>

namespace velmorine {

using PlayCards = std::span<const std::optional<IngameCard>>;

float JudgementScoreRate(JUDGEMENT judgement);  // factor by which a judgement multiplies a note's value

// The score of a play session. Higher levels of fever add a rave bonus to each note.
class ScoreData {
public:
    ScoreData() = default;
    ScoreData(int noteCount, Difficult difficulty, int startGradeBonus = 0);

    void Reset();
    void SetNoteScore(int songAttribute, PlayCards cards);
    // `activeSlotMask` has one bit per card slot, set if its skill is active.
    void AddScore(JUDGEMENT judgement, uint32_t activeSlotMask, PlayCards cards, double raveBonusRate);
    double CalcJudgeScore(int noteScore, JUDGEMENT judgement, double scoreFactor) const;
    double CalcRaveScore(int noteScore, JUDGEMENT judgement, double raveBonusFactor, double scoreFactor,
                         double raveBonusRate) const;
    int ApplyRaveBonus();  // returns the bonus that was added to the score

    struct Result {
        int cardScore, score, raveBonus;
    };
    Result CalcIngameScore() const;

    int CurrentScore() const { return Rounded(score_); }
    int CurrentPlainScore() const { return Rounded(plainScore_); }  // without rave bonus
    int CurrentRealScore() const { return Rounded(realScore_); }
    int CurrentRaveBonus() const { return Rounded(raveBonus_); }
    int CurrentCardBonus() const { return Rounded(cardBonus_); }  // points from the last AddScore, without rave bonus

    int noteScore = 0;  // base value of each note, from the unit's cards
    int NoteCount = 0;

private:
    static int Rounded(double value) { return static_cast<int>(value + 0.5); }

    double score_ = 0, plainScore_ = 0, realScore_ = 0, raveBonus_ = 0, cardBonus_ = 0;
    double difficultyBonus_ = 0;
    int startGradeBonus_ = 0;
};

// The points needed to reach the next level of fever, and the score bonus of each level. Indexed by FEVER.
struct FeverTableData {
    FeverTableData() = default;
    explicit FeverTableData(int noteCount);

    int FeverCount = 0;
    std::array<float, 6> FeverLevelPoint{};
    std::array<double, 6> FeverLevelBonus{};
};

}
