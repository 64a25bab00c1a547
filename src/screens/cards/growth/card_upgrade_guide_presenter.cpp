/*
 * On the first run of a date, looks for max-level cards to suggest, preloads them and shows them
 * in two tabs. IsValid fills `tabs_`, which must happen before SetTab copies a tab into the
 * popup's Param. SetTab also stores `tabIndex_`, so that OnCard can turn a clicked index back into
 * a card of the same tab. Picking a card opens the inventory scene and then ends the popup with
 * OK.
 */
#include "screens/cards/growth/card_upgrade_guide_presenter.h"

#include "basic/locale_control.h"
#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/cards/growth/card_upgrade_guide_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

using Inventory = InventoryControl;

// Contains the user's id, so that users of the same device have separate times.
static std::string LastOpenTimeKey() { return "5398362846103821_" + std::to_string(UserControl::ObjectId()); }

DateTime CardUpgradeGuidePresenter::LastOpenTime() {
    if (!UserControl::IsOpened()) return DateNone;
    return TimeExtension::MsStringToDateTime(Preferences::GetText(LastOpenTimeKey()));
}
void CardUpgradeGuidePresenter::SetLastOpenTime(DateTime time) {
    if (UserControl::IsOpened())
        Preferences::SetText(LastOpenTimeKey(), TimeExtension::DateTimeToUnixTimeMsString(time));
}

bool CardUpgradeGuidePresenter::IsValid() {
    const DateTime now = TimeControl::CurrentTime();
    // Compares calendar dates, not 24 hours: after a run at 23:50, one at 00:10 can show the guide
    // again. The old time must be read before the next line overwrites it.
    const bool wasShownToday = now.Date() == LastOpenTime().Date();
    // Saved even if no card qualifies, so a card that reaches its max level later today has to
    // wait for another date.
    SetLastOpenTime(now);
    if (wasShownToday) return false;
    // The order must match `btnTabText` in Run. The two `gradeBefore` values differ, so a card
    // lands in at most one tab.
    tabs_ = {{CardGrade::S, CardGrade::R, {}}, {CardGrade::A, CardGrade::S, {}}};
    bool hasUpgradableCards = false;
    for (const CardRef& card : Inventory::CardMap)
        for (Tab& tab : tabs_)
            if (card->Grade() == tab.gradeBefore && card->IsMaxLevel())
                tab.cards.push_back(card), hasUpgradableCards = true;
    return hasUpgradableCards;
}

host::Routine CardUpgradeGuidePresenter::Run() {
    if (!IsValid()) {
        Close(true);
        co_return;
    }
    {
        // Lives until the end of this block, which covers the wait for the textures but not the
        // popup.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (const Tab& tab : tabs_)
            for (const CardRef& card : tab.cards) card->Preload("Card", true);
        co_await PreloadControl::PreloadTexture("Card");
    }
    constexpr int upgradeGuideTextId = 6082;
    const auto getText = [](LocaleType type, int index) {
        return LocaleControl::GetString(upgradeGuideTextId, type, index);
    };
    CardUpgradeGuidePopup::Param param;
    param.title = getText(LocaleType::Title, 0);
    param.notice = getText(LocaleType::Message, 0), param.empty = getText(LocaleType::Message, 1);
    param.btnTabText = {getText(LocaleType::Button, 0), getText(LocaleType::Button, 1)};
    SetTab(param, 0);
    const auto result = co_await Show<CardUpgradeGuidePopup>(param, 0, [this](CardUpgradeGuidePopup& popup) {
        popup.BindEvent(CardUpgradeGuidePopup::EventType::Tab, [this, &popup](int index) {
            PlaySound(PopupSoundType::Select);
            // Edits the popup's own Param rather than the local one, since the refresh reads from
            // there.
            SetTab(popup.GetParam<CardUpgradeGuidePopup::Param>(), index);
            popup.Refresh();
        });
        popup.BindEvent(CardUpgradeGuidePopup::EventType::Card, [this, &popup](int index) { OnCard(popup, index); });
    });
    // OnCard ends the popup with Ok, so Close gets false after a card was opened and true after a
    // dismissal.
    Close(!result.isOk);
}

void CardUpgradeGuidePresenter::SetTab(CardUpgradeGuidePopup::Param& param, int tabIndex) {
    const Tab& tab = tabs_.at(size_t(tabIndex));
    param.tabIndex = tabIndex_ = tabIndex;
    param.gradeBefore = tab.gradeBefore, param.gradeAfter = tab.gradeAfter;
    param.cellParams.clear();
    for (const CardRef& card : tab.cards) param.cellParams.push_back({GetCardLargeParam(*card, true)});
}

void CardUpgradeGuidePresenter::OnCard(CardUpgradeGuidePopup& popup, int cardIndex) {
    const CardList& cards = tabs_.at(size_t(tabIndex_)).cards;
    if (cardIndex < 0 || cardIndex >= std::ssize(cards)) return;
    PlaySound(PopupSoundType::Select);
    Inventory::ForceSelectCard = cards[size_t(cardIndex)];
    Inventory::SetInventoryStateType(InventoryState::Info);
    LoadingIndicator::Active();
    // The popup may be gone by the time the callback runs, hence the check on the captured
    // reference.
    SceneControl::OpenScene(SCENE_TYPE::Inventory, [popup = Ref(popup)] {
        if (popup) popup->Ok();
    });
}

}
