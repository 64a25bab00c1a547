#include "shared_ui/rewards/reward_popup.h"

#include "foundation/text/number_text.h"
#include "host/canvas/ease.h"

namespace velmorine {

static std::string Plus(int amount) { return "+" + StringExtension::ToCommaSeparatedStringI(amount, 3); }

static void ShowPart(host::SceneObject& part, host::Text& text, int amount) {
    text.text = Plus(amount);
    part.SetActive(amount > 0);
}

void RewardPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    for (int type = 0; type < std::ssize(icons); ++type) icons[type]->SetActive(type == int(param.type));
    ShowPart(*includeBonus, *includeBonusQuantity, param.includeBonusQuantity);
    ShowPart(*extraExp, *extraExpValue, param.includeEventBonusQuantity);
    ShowPart(*purchasedExtra, *purchasedExtraValue, param.type == TYPE::Diamond ? 0 : param.bonusQuantity);
    purchasedExtraEventTag->SetActive(param.isEvent);
    btnAd->object().SetActive(false);
    btnOfferwall->SetText(param.offerwallText);
    btnOfferwall->object().SetActive(param.isOfferwall);
    offerwallEvent->SetActive(param.isOfferwallEvent);
    if (param.type > TYPE::PassTicket && !param.forceMessageVisible) SetMessageVisible(false);
    PlaySound(PopupSoundType::Reward);
    show->Play(show->start);
    if (counting_) counting_->Stop();
    counting_ = Start(CountUp(param.quantity));
}

host::Routine RewardPopup::CountUp(int to) {
    constexpr double seconds = 0.5;
    const host::Ease ease(host::Ease::Out);
    for (const double from = host::Clock::now; host::Clock::now < from + seconds; co_await host::NextFrame())
        quantity->text = Plus(int(to * double(ease(float((host::Clock::now - from) / seconds)))));
    quantity->text = Plus(to);
}

void RewardPopup::OnClickedAD() { PlaySound(PopupSoundType::Select); }

void RewardPopup::OnClickedOfferwall() {
    PlaySound(PopupSoundType::Select);
    DoEvent(TouchEvent::Offerwall);
}

}
