/*
 * Applies judgements to the life gauge and the fever level. CalcLifeAndFeverState() sends a miss
 * to LoseLife(), a hit below fever to RecoverLife(), and handles hits during fever itself. Full
 * life starts fever, and a miss ends it unless life is still full. Level changes go through
 * SetFeverState(), which restarts the points and the count of the new level. Cards affect the
 * amounts through the front card's energy and the active skills.
 */
#include "basic/tunables/game.h"
#include "play/rules/play_session.h"

#include <algorithm>

namespace velmorine {

using Tunables = GameTunables;

struct LifeRates {
    float penalty, recovery, cardPenalty, cardRecovery;
};
static LifeRates GetLifeRates(Difficult difficulty) {
    switch (difficulty) {
        case Difficult::HARD:
            return {Tunables::LifeGaugeHardPenalty, Tunables::LifeGaugeHardRecover, Tunables::LifeGaugeHardCardPenalty,
                    Tunables::LifeGaugeHardCardRecover};
        case Difficult::NORMAL:
            return {Tunables::LifeGaugeNormalPenalty, Tunables::LifeGaugeNormalRecover,
                    Tunables::LifeGaugeNormalCardPenalty, Tunables::LifeGaugeNormalCardRecover};
        default:
            return {Tunables::LifeGaugeEasyPenalty, Tunables::LifeGaugeEasyRecover, Tunables::LifeGaugeEasyCardPenalty,
                    Tunables::LifeGaugeEasyCardRecover};
    }
}

void PlaySession::CalcLifeAndFeverState(JUDGEMENT judgement) {
    if (judgement == JUDGEMENT::Miss) return LoseLife();
    if (state_.CurrentFeverState == FEVER::LifeGauge) return RecoverLife(judgement);

    const FEVER level = state_.CurrentFeverState;
    // The final level collects no more points, as there is no level above it.
    if (level != FEVER::FeverFinal) state_.CurrentFeverGauge += JudgementScoreRate(judgement);
    const float pointsNeeded = feverTable_.FeverLevelPoint[state_.CurrentFeverIndex()];
    // Points are checked before the count, so a hit that reaches the goal raises the level even if
    // the count has run out. Otherwise an expired count lowers it by one, for example from FeverEx
    // to Fever, but not below Begin.
    if (state_.CurrentFeverGauge >= pointsNeeded)
        SetFeverState(std::min(static_cast<FEVER>(static_cast<int>(level) + 1), FEVER::FeverFinal));
    else if (state_.CurrentFeverCount > 0) state_.CurrentFeverGaugeNormalized = state_.CurrentFeverGauge / pointsNeeded;
    else SetFeverState(std::max(static_cast<FEVER>(static_cast<int>(level) - 1), FEVER::Begin));
}

void PlaySession::LoseLife() {
    const auto rates = GetLifeRates(setup_.difficulty);
    const auto cardEnergy = static_cast<float>(state_.CurrentLifeGaugeCardPoint);
    // Card energy reduces the penalty: a penalty of 20, a card rate of 1 and an energy of 100 give
    // 20 - 20 * 100 * 0.001 = 18.
    const float damage = rates.penalty - rates.penalty * (rates.cardPenalty * cardEnergy) * 0.001f;
    const float damageRate = std::max(1 - ActiveSkillBonus(SkillType::DamageCut), 0.f);
    // The minimum damage of 1 applies before the skill bonus, so DamageCut can still reduce the
    // loss below 1, or to 0 with a total bonus of 100%.
    SetLife(state_.CurrentLifeGauge - damageRate * std::max(damage, 1.f));
    // Must follow SetLife(), because the new state depends on whether life is still full.
    if (state_.CurrentFeverState != FEVER::LifeGauge) SetLifeGaugeState();

    const bool cannotFail = flags_.EnableNetwork && (flags_.IsTutorialPlay || flags_.IsSyncMode || flags_.IsInvincible);
    // IsGameOver also keeps later misses from reporting the end again.
    if (cannotFail || !flags_.IsLogin || state_.CurrentLifeGauge > 0 || state_.IsGameOver) return;
    state_.IsGameOver = true;
    view_.OnGameOver();
}

void PlaySession::RecoverLife(JUDGEMENT judgement) {
    const float judgementRate = judgement == JUDGEMENT::SuperPerfect ? Tunables::JudgementLifeSuperPerfect
                                : judgement == JUDGEMENT::Perfect    ? Tunables::JudgementLifePerfect
                                                                     : Tunables::JudgementLifeGood;
    if (judgementRate != 0) {
        const auto rates = GetLifeRates(setup_.difficulty);
        const auto cardEnergy = static_cast<float>(state_.CurrentLifeGaugeCardPoint);
        // Energy raises recovery: a base of 10, a card rate of 1 and an energy of 100 give 10 + 10
        // * 100 * 0.005 = 15. The judgement and the RecoveryHp bonus then scale this.
        const float recovery = rates.recovery + rates.recovery * (rates.cardRecovery * cardEnergy) * 0.005f;
        SetLife(state_.CurrentLifeGauge + (1 + ActiveSkillBonus(SkillType::RecoveryHp)) * judgementRate * recovery);
    }
    if (state_.IsLifeMax()) SetFeverState(FEVER::Begin);
}

void PlaySession::SetCardInfo() {
    const auto& card = setup_.cards[CardFrontIndex()];
    // An empty front slot counts as zero energy, which leaves the base penalty and recovery
    // unchanged.
    state_.CurrentLifeGaugeCardPoint = card ? card->Energy : 0;
    if (flags_.EnableTopScore) view_.RenderTopView(state_.Score.CurrentScore());
}

// Sets both life values together to keep them consistent. LifeGaugeMax must be above 0.
void PlaySession::SetLife(float life) {
    state_.CurrentLifeGauge = std::clamp(life, 0.f, state_.LifeGaugeMax);
    state_.CurrentLifeGaugeNormalized = state_.CurrentLifeGauge / state_.LifeGaugeMax;
}

// Adds up the percentages of the active skills of this type: 20 and 30 give 0.5. An active slot
// must have skill data, since the pointer is used without a null check.
float PlaySession::ActiveSkillBonus(SkillType type) const {
    float totalBonus = 0;
    for (int slot = 0; slot < kCardsPerUnit; ++slot)
        if (const auto* skill = skills_.GetSkillData(slot); skills_.GetActive(slot) && skill->SkillEffectType() == type)
            totalBonus += static_cast<float>(skill->EffectValue1(0)) / 100;
    return totalBonus;
}

void PlaySession::SetFeverState(FEVER level) {
    // Compares with the old state, so it must run before the assignment below. Setting the final
    // level again doesn't repeat the sound.
    if (level == FEVER::FeverFinal && state_.CurrentFeverState < level) view_.PlaySfx(INGAME_SFX::RAVE4);
    state_.CurrentFeverState = level;
    // These resets also apply if the level stays the same, so a count that expires at Begin starts
    // that level over.
    state_.CurrentFeverGauge = state_.CurrentFeverGaugeNormalized = 0;
    state_.CurrentFeverCount = feverTable_.FeverCount;
    state_.CurrentRaveBonusRate = feverTable_.FeverLevelBonus[static_cast<int>(level)];
}

void PlaySession::SetLifeGaugeState() { SetFeverState(state_.IsLifeMax() ? FEVER::Begin : FEVER::LifeGauge); }

// Must not be called for a miss: anything but Good and Perfect is counted as SuperPerfect.
void PlaySession::CountPlayedNote(JUDGEMENT judgement) {
    const auto firstCounter = judgement == JUDGEMENT::Good      ? PlayedNote::Good_Ultra
                              : judgement == JUDGEMENT::Perfect ? PlayedNote::Perfect_Ultra
                                                                : PlayedNote::SPerfect_Ultra;
    const bool isBelowFever = state_.CurrentFeverState <= FEVER::Begin;
    // Higher levels come first. With a fever index of 3, a Perfect is counted at 5 + (5 - 3) = 7;
    // below fever it is counted at 5 + 4 = 9.
    const int levelOffset = isBelowFever ? 4 : static_cast<int>(FEVER::FeverFinal) - state_.CurrentFeverIndex();
    const int counterIndex = static_cast<int>(firstCounter) + levelOffset;
    // Each note is counted twice: under the skills active at this moment, and in a total that
    // ignores them.
    ++state_.playedNoteCount[skills_.GetActiveSkillIndexOfUnit()][counterIndex];
    ++state_.oldPlayedNoteCount[counterIndex];
}

}
