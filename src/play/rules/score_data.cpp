/*
 * Computes scores and the fever thresholds. `SetNoteScore` turns the unit's cards into a base
 * value per note, which `AddScore` scales by judgement, difficulty and active skills. It keeps
 * card points apart from the rave bonus, so that `CalcIngameScore` can report both. `Reset` clears
 * the totals but not the base value.
 */
#include "play/rules/score_data.h"

#include "basic/tunables/game.h"

#include <algorithm>

namespace velmorine {

using Tunables = GameTunables;

float JudgementScoreRate(JUDGEMENT judgement) {
    // The order must match the values of `JUDGEMENT`, which serve as indexes. Values below `Miss`
    // aren't valid here; `AddScore` returns before it would pass one.
    const float rates[] = {Tunables::JudgementScoreMiss, Tunables::JudgementScoreGood, Tunables::JudgementScorePerfect,
                           Tunables::JudgementScoreSuperPerfect};
    return rates[static_cast<int>(judgement)];
}

static double DifficultyBonus(Difficult difficulty) {
    switch (difficulty) {
        case Difficult::HARD: return Tunables::DifficultyBonusHard;
        case Difficult::NORMAL: return Tunables::DifficultyBonusNormal;
        default: return Tunables::DifficultyBonusEasy;
    }
}

ScoreData::ScoreData(int noteCount, Difficult difficulty, int startGradeBonus)
    : NoteCount(noteCount), difficultyBonus_(DifficultyBonus(difficulty)), startGradeBonus_(startGradeBonus) {
    Reset();
}

void ScoreData::Reset() {
    score_ = plainScore_ = realScore_ = startGradeBonus_;
    raveBonus_ = cardBonus_ = 0;
}

void ScoreData::SetNoteScore(int songAttribute, PlayCards cards) {
    constexpr float attributeBonus = 0.5f;
    // Starts from zero so that another call replaces the value instead of adding to it.
    noteScore = 0;
    for (auto& card : cards) {
        if (!card) continue;
        const auto score = static_cast<float>(card->Score);
        const float bonus = card->attribute == songAttribute ? attributeBonus * score : 0;
        // A card with score 1000, effect power 10 and the song's attribute adds 1000 + (100 + 500)
        // = 1600. Fractions are cut off for each card, not for the sum.
        noteScore += card->Score + static_cast<int>(card->SpecialEffectPower * score * 0.01f + bonus);
    }
}

double ScoreData::CalcJudgeScore(int noteScore, JUDGEMENT judgement, double scoreFactor) const {
    return difficultyBonus_ * (JudgementScoreRate(judgement) * static_cast<float>(noteScore)) * scoreFactor;
}
double ScoreData::CalcRaveScore(int noteScore, JUDGEMENT judgement, double raveBonusFactor, double scoreFactor,
                                double raveBonusRate) const {
    // The bonus factor scales only the bonus rate: a rate of 0.5 with a factor of 1.2 multiplies
    // the score by 1.6.
    return CalcJudgeScore(noteScore, judgement, scoreFactor) * (raveBonusRate * raveBonusFactor + 1);
}

void ScoreData::AddScore(JUDGEMENT judgement, uint32_t activeSlotMask, PlayCards cards, double raveBonusRate) {
    if (judgement == JUDGEMENT::Miss) cardBonus_ = 0;
    if (judgement <= JUDGEMENT::Miss) return;

    double scoreFactor = 1, raveBonusFactor = 1;
    for (size_t slot = 0; slot < cards.size(); ++slot) {
        // The shift binds tighter than the `&`: a mask of 5 selects slots 0 and 2.
        if (!(activeSlotMask >> slot & 1) || !cards[slot] || !cards[slot]->skill) continue;
        const auto& skill = *cards[slot]->skill;
        // Counts only for judgements that the skill lists. Percentages add up rather than
        // multiply, so two skills of 20% give 1.4.
        if (skill.SkillEffectType() == SkillType::ScoreUp &&
            std::ranges::count(skill.effectValue1, static_cast<int16_t>(judgement)))
            scoreFactor += skill.EffectValue2(0) / 100.0;
        if (skill.SkillEffectType() == SkillType::RaveBonus) raveBonusFactor += skill.EffectValue1(0) / 100.0;
    }
    cardBonus_ = CalcJudgeScore(noteScore, judgement, scoreFactor);
    // The rave score includes the card points, so they are subtracted to leave just the extra:
    // 1600 - 1000 = 600. `cardBonus_` must therefore be set first.
    raveBonus_ += CalcRaveScore(noteScore, judgement, raveBonusFactor, scoreFactor, raveBonusRate) - cardBonus_;
    score_ += cardBonus_, plainScore_ += cardBonus_;
    ApplyRaveBonus();
}

int ScoreData::ApplyRaveBonus() {
    // Read before the next line clears the pending bonus.
    const int appliedBonus = CurrentRaveBonus();
    score_ += raveBonus_, realScore_ = score_, raveBonus_ = 0;
    return appliedBonus;
}

ScoreData::Result ScoreData::CalcIngameScore() const {
    const int score = CurrentScore() + CurrentRaveBonus();
    // Taking the difference makes the two parts add up exactly to the reported score.
    return {.cardScore = CurrentPlainScore(), .score = score, .raveBonus = score - CurrentPlainScore()};
}

FeverTableData::FeverTableData(int noteCount)
    : FeverCount(Tunables::FeverLevelEnterCount),
      FeverLevelPoint{0,
                      Tunables::FeverLevel_1_Enter,
                      Tunables::FeverLevel_2_Enter,
                      Tunables::FeverLevel_3_Enter,
                      Tunables::FeverLevel_4_Enter,
                      Tunables::FeverLevel_5_Enter},
      FeverLevelBonus{0,
                      0,
                      Tunables::FeverLevel_1_Score,
                      Tunables::FeverLevel_2_Score,
                      Tunables::FeverLevel_3_Score,
                      Tunables::FeverLevel_4_Score} {
    constexpr float baseNoteCount = 100;
    // Longer charts need proportionally more points per level: with 250 notes, a threshold of 40
    // becomes 100. The level bonuses aren't scaled.
    for (float& point : FeverLevelPoint) point *= static_cast<float>(noteCount) / baseNoteCount;
}

}
