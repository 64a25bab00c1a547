/*
 * Registers sample popups in the showcase, so that reward, level-up and profile popups can be
 * opened with fixed data. Each entry pairs a name with a callback that builds the parameters and
 * opens the popup when invoked. The reward samples come from a table, while the others are built
 * by hand.
 */
#include "shell/showcase.h"

#include "basic/locale_control.h"
#include "shared_ui/profile/profile_get_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shared_ui/rewards/user_levelup_popup.h"

namespace velmorine {
namespace {

using Type = RewardPopup::TYPE;

// Each row gives the name, type, quantity, included bonus, included event bonus and purchase
// bonus. Omitted bonuses are 0, which hides their lines; Headphone therefore writes 0, 0 before
// its purchase bonus of 5.
const struct {
    const char* name;
    Type type;
    int quantity, bonus = 0, eventBonus = 0, purchaseBonus = 0;
} rewards[] = {
    {"Ruby", Type::Ruby, 30},
    {"Diamond", Type::Diamond, 1120, 120},
    {"RhythmPoint", Type::RhythmPoint, 12'345'678, 1200, 800},
    {"Headphone", Type::Headphone, 20, 0, 0, 5},
    {"PassTicket", Type::PassTicket, 1},
    {"Exp", Type::Exp, 64, 6, 12},
    {"QX47Ruby", Type::QX47_Ruby, 3},
    {"QX47Emerald", Type::QX47_Emerald, 3},
    {"QX47Sapphire", Type::QX47_Sapphire, 3},
    {"VideoWatchItem", Type::VideoWatchItem, 2},
    {"RaffleEventTicket", Type::RaffleEventTicket, 5},
    {"MarathonEventTicket", Type::MarathonEventTicket, 250},
};

void ShowLevelUp() {
    // Fetches one of the message texts stored under the popup's text ID; index 0 is used as the
    // headphone header and index 1 as the inventory header.
    const auto getText = [](int index) {
        return LocaleControl::GetString(UserLevelupPopup::textId, LocaleType::Message, index);
    };
    UserLevelupPopup::Param param;
    param.SetTexts(UserLevelupPopup::textId);
    // The values follow the field order of UserLevelupStatusView::Param: level, two headers,
    // headphone limit and inventory limit.
    param.beforeParam = {9, getText(0), getText(1), 28, 240}, param.afterParam = {10, getText(0), getText(1), 30, 240};
    // Matches the difference between the samples, 30 - 28 = 2. The inventory limit stays at 240,
    // so `inventoryPlus` keeps its default of 0 and is shown as a dash.
    param.headphonePlus = 2;
    Popup::Open(UserLevelupPopup::layout, param);
}

}

void AddRewardPopupsToShowcase() {
    // Capturing `reward` by reference is valid after this function returns because the table has
    // static storage duration.
    for (auto& reward : rewards)
        Showcase::AddPopup(std::string("Reward") + reward.name, [&reward] {
            RewardPopup::Param param;
            param.SetTexts(RewardPopup::textId);
            // Assigned after SetTexts so that this message is the one that remains.
            param.message = LocaleControl::GetString(RewardPopup::defaultMessageTextId);
            param.type = reward.type, param.quantity = reward.quantity, param.isEvent = true;
            param.includeBonusQuantity = reward.bonus, param.includeEventBonusQuantity = reward.eventBonus;
            param.bonusQuantity = reward.purchaseBonus;
            Popup::Open(RewardPopup::layout, param);
        });
    Showcase::AddPopup("UserLevelup", &ShowLevelUp);
    // One code gives the single-profile sample and three codes give the set. `codes` is captured
    // by copy because the list exists only while the loop runs.
    for (auto& [name, codes] : {std::pair("ProfileGet", std::vector<int32_t>{28}), {"ProfileGetSet", {37, 40, 45}}})
        Showcase::AddPopup(name, [codes] {
            auto param = ProfileGetPopup::MakeParam(codes);
            param.SetTexts(ProfileGetPopup::textId);
            Popup::Open(ProfileGetPopup::layout, param);
        });
}

}
