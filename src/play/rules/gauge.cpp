#include "basic/tunables/game.h"
#include "play/rules/play_session.h"

#include <algorithm>

namespace velmorine {

using Tunables = GameTunables;

struct LifeRates {
    float penalty, recover, cardPenalty, cardRecover;
};
static LifeRates RatesOf(Difficult difficulty) {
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

void PlaySession::CalcLifeAndFeverState(JUDGEMENT judge) {
    if (judge == JUDGEMENT::Miss) return Hurt();
    if (state_.CurrentFeverState == FEVER::LifeGauge) return Heal(judge);

    const FEVER level = state_.CurrentFeverState;
    if (level != FEVER::FeverFinal) state_.CurrentFeverGauge += JudgementScoreRate(judge);
    const float point = feverTable_.FeverLevelPoint[state_.CurrentFeverIndex()];
    if (state_.CurrentFeverGauge >= point)
        SetFeverState(std::min(static_cast<FEVER>(static_cast<int>(level) + 1), FEVER::FeverFinal));
    else if (state_.CurrentFeverCount > 0) state_.CurrentFeverGaugeNormalized = state_.CurrentFeverGauge / point;
    else SetFeverState(std::max(static_cast<FEVER>(static_cast<int>(level) - 1), FEVER::Begin));
}

void PlaySession::Hurt() {
    const auto rates = RatesOf(setup_.difficulty);
    const auto point = static_cast<float>(state_.CurrentLifeGaugeCardPoint);
    const float damage = rates.penalty - rates.penalty * (rates.cardPenalty * point) * 0.001f;
    const float cut = std::max(1 - ActiveSkills(SkillType::DamageCut), 0.f);
    SetLife(state_.CurrentLifeGauge - cut * std::max(damage, 1.f));
    if (state_.CurrentFeverState != FEVER::LifeGauge) SetLifeGaugeState();

    const bool isSafe = is_.EnableNetwork && (is_.IsTutorialPlay || is_.IsSyncMode || is_.IsInvincible);
    if (isSafe || !is_.IsLogin || state_.CurrentLifeGauge > 0 || state_.IsGameOver) return;
    state_.IsGameOver = true;
    view_.OnGameOver();
}

void PlaySession::Heal(JUDGEMENT judge) {
    const float rate = judge == JUDGEMENT::SuperPerfect ? Tunables::JudgementLifeSuperPerfect
                       : judge == JUDGEMENT::Perfect    ? Tunables::JudgementLifePerfect
                                                        : Tunables::JudgementLifeGood;
    if (rate != 0) {
        const auto rates = RatesOf(setup_.difficulty);
        const auto point = static_cast<float>(state_.CurrentLifeGaugeCardPoint);
        const float heal = rates.recover + rates.recover * (rates.cardRecover * point) * 0.005f;
        SetLife(state_.CurrentLifeGauge + (1 + ActiveSkills(SkillType::RecoveryHp)) * rate * heal);
    }
    if (state_.IsLifeMax()) SetFeverState(FEVER::Begin);
}

void PlaySession::SetCardInfo() {
    const auto& card = setup_.cards[CardFrontIndex()];
    state_.CurrentLifeGaugeCardPoint = card ? card->Energy : 0;
    if (is_.EnableTopScore) view_.RenderTopView(state_.Score.CurrentScore());
}

void PlaySession::SetLife(float life) {
    state_.CurrentLifeGauge = std::clamp(life, 0.f, state_.LifeGaugeMax);
    state_.CurrentLifeGaugeNormalized = state_.CurrentLifeGauge / state_.LifeGaugeMax;
}

float PlaySession::ActiveSkills(SkillType type) const {
    float sum = 0;
    for (int i = 0; i < kUnitSize; ++i)
        if (const auto* data = skills_.GetSkillData(i); skills_.GetActive(i) && data->SkillEffectType() == type)
            sum += static_cast<float>(data->EffectValue1(0)) / 100;
    return sum;
}

void PlaySession::SetFeverState(FEVER fever) {
    if (fever == FEVER::FeverFinal && state_.CurrentFeverState < fever) view_.PlaySfx(INGAME_SFX::RAVE4);
    state_.CurrentFeverState = fever;
    state_.CurrentFeverGauge = state_.CurrentFeverGaugeNormalized = 0;
    state_.CurrentFeverCount = feverTable_.FeverCount;
    state_.CurrentRaveBonusRate = feverTable_.FeverLevelBonus[static_cast<int>(fever)];
}

void PlaySession::SetLifeGaugeState() { SetFeverState(state_.IsLifeMax() ? FEVER::Begin : FEVER::LifeGauge); }

void PlaySession::CountPlayedNote(JUDGEMENT judge) {
    const auto first = judge == JUDGEMENT::Good      ? PlayedNote::Good_Ultra
                       : judge == JUDGEMENT::Perfect ? PlayedNote::Perfect_Ultra
                                                     : PlayedNote::SPerfect_Ultra;
    const int level = std::max(state_.CurrentFeverState, FEVER::Begin) == FEVER::Begin
                          ? 4
                          : static_cast<int>(FEVER::FeverFinal) - state_.CurrentFeverIndex();
    const int index = static_cast<int>(first) + level;
    ++state_.playedNoteCount[skills_.GetActiveSkillIndexOfUnit()][index];
    ++state_.oldPlayedNoteCount[index];
}

}
