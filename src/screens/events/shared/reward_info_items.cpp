#include "screens/events/shared/reward_info_items.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "host/time/clock.h"

namespace velmorine {

void RewardInfoItems::Refresh(const Param& param) {
    ShowPlace(param);
    shownSeconds_ = 0, loadingIconCount_ = std::make_shared<int>(0);
    itemCount_ = std::min({param.rewards.size(), rewardItems.size(), rewardIcons.size(), rewardValues.size()});
    for (size_t i = 0; i < rewardItems.size(); ++i) {
        rewardItems[i]->SetActive(i < itemCount_);
        if (i < itemCount_) ShowReward(i, param.rewards[i]);
    }
}

void RewardInfoItems::ShowPlace(const Param& param) {
    enum { First, Medal, Number, KindCount };
    const int place = param.gradeFrom;
    const bool isRange = param.gradeTo != place;
    const int medalKind = place == 0 ? First : Medal;
    const int kind = isRange || place > 2 ? Number : medalKind;
    for (int i = 0; i < KindCount; ++i) {
        rankBase[i]->SetActive(i == kind);
        lights[i]->SetActive(i == kind && (param.isMe || kind == First));
    }
    if (endLine) endLine->SetActive(param.index % 2 == 0);
    if (kind == Medal) UIExtension::SetSprite(rankImage, rankSprites->GetSpriteCache(place));
    rankText->text = std::to_string(place + 1);
    if (isRange) rankText->text += "\n~\n" + (param.gradeTo < 0 ? " " : std::to_string(param.gradeTo + 1));
}

void RewardInfoItems::ShowReward(size_t slot, const Reward& reward) {
    rewardItems[slot]->box.pos = {startPositionX + itemDistance * float(slot), 0};
    host::Text* value = rewardValues[slot];
    value->text = "x" + StringExtension::ToCommaSeparatedStringL(reward.value);
    value->object().SetActive(false);
    ++*loadingIconCount_;
    URLsControl::SetCdnTexture(
        rewardIcons[slot], reward.icon,
        {.handleResult = [value = Ref(value), count = reward.value, loadingCount = loadingIconCount_](bool isShown) {
            --*loadingCount;
            if (value) value->object().SetActive(isShown && count > 0);
        }});
}

void RewardInfoItems::Update() {
    if (std::ssize(rewardItems) == 0 || int(itemCount_) <= LoopAmount) return;
    shownSeconds_ += host::Clock::delta;
    if (shownSeconds_ < fWaitTime) return;
    for (size_t i = 0; i < itemCount_; ++i) {
        host::Vec2& position = rewardItems[i]->box.pos;
        position = position + moveDirection * (fMoveSpeed * host::Clock::delta);
        if (position.x <= startPositionX - itemDistance)
            position = {position.x + itemDistance * float(itemCount_ + 1), 0};
    }
}

}
