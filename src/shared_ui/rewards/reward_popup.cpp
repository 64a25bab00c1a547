/*
 * Fills a reward popup from its Param and animates the received amount. When the popup starts, it
 * sets the icon, bonus lines, offerwall button and message first, then plays the sound and opening
 * animation, and last starts a coroutine that counts the quantity up. The click handlers only play
 * a sound or pass an event on; crediting the reward isn't done here.
 */
#include "shared_ui/rewards/reward_popup.h"

#include "foundation/text/number_text.h"
#include "host/canvas/ease.h"

namespace velmorine {

static std::string FormatPlus(int amount) { return "+" + StringExtension::ToCommaSeparatedStringI(amount, 3); }

// Zero or a negative amount hides the whole line, so callers can pass 0 to mean "no bonus".
static void ShowBonus(host::SceneObject& bonusObject, host::Text& label, int amount) {
    label.text = FormatPlus(amount);
    bonusObject.SetActive(amount > 0);
}

void RewardPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    for (int type = 0; type < std::ssize(icons); ++type) icons[type]->SetActive(type == int(param.type));
    ShowBonus(*includeBonus, *includeBonusQuantity, param.includeBonusQuantity);
    ShowBonus(*extraExp, *extraExpValue, param.includeEventBonusQuantity);
    // Diamonds pass 0 here, which keeps this line hidden even if `bonusQuantity` is set.
    ShowBonus(*purchasedExtra, *purchasedExtraValue, param.type == TYPE::Diamond ? 0 : param.bonusQuantity);
    purchasedExtraEventTag->SetActive(param.isEvent);
    btnAd->object().SetActive(false);
    btnOfferwall->SetText(param.offerwallText);
    btnOfferwall->object().SetActive(param.isOfferwall);
    offerwallEvent->SetActive(param.isOfferwallEvent);
    // Depends on the order of TYPE: Headphone (3) keeps its message, while Exp (5) and everything
    // after it loses the message unless it is forced.
    if (param.type > TYPE::PassTicket && !param.forceMessageVisible) SetMessageVisible(false);
    PlaySound(PopupSoundType::Reward);
    openingAnimation->Play(openingAnimation->startClipName);
    // Stops a count that is still running from an earlier start; otherwise two jobs would write to
    // the same label.
    if (countUpJob_) countUpJob_->Stop();
    countUpJob_ = Start(AnimateQuantity(param.quantity));
}

// Rewrites the label once per frame for half a second. With a final quantity of 1000 and an eased
// progress of 0.6, it shows 600. The product is computed in double because float can't hold every
// integer above 16,777,216.
host::Routine RewardPopup::AnimateQuantity(int finalQuantity) {
    constexpr double duration = 0.5;
    const host::Ease ease(host::Ease::Out);
    for (const double startTime = host::Clock::now; host::Clock::now < startTime + duration; co_await host::NextFrame())
        quantity->text =
            FormatPlus(int(finalQuantity * double(ease(float((host::Clock::now - startTime) / duration)))));
    // The loop ends without a frame at exactly full progress, so the exact total is written here.
    quantity->text = FormatPlus(finalQuantity);
}

void RewardPopup::OnClickedAD() { PlaySound(PopupSoundType::Select); }

void RewardPopup::OnClickedOfferwall() {
    PlaySound(PopupSoundType::Select);
    // Leaves the reaction to whoever handles the event; the popup doesn't close itself here.
    DoEvent(TouchEvent::Offerwall);
}

}
