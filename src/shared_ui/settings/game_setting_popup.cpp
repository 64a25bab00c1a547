/*
 * Runs the settings popup with its three tabbed pages. On start, each page's events are bound by a
 * helper for that page, and the popup then replaces one game option event with its own. Tab clicks
 * go through OnTab to SetState, which keeps tabs and pages in step.
 */
#include "shared_ui/settings/game_setting_popup.h"

#include "play/screen/game_options.h"
#include "shared_ui/settings/account_settings.h"
#include "shared_ui/settings/support.h"

namespace velmorine {

void GameSettingPopup::OnPopupDidStart() {
    GetParam().recycle = false;  // a reused popup would bind its pages' events twice, which throws an exception
    Popup::OnPopupDidStart();
    AccountSettings::Bind(*settingView, *this);
    Support::Bind(*supportView, *this);
    GameOptions::Bind(*gameOptionView);
    constexpr auto adjustEvent = GameOptionView::TouchEvent::TouchSyncAdjust;
    // GameOptions::Bind has already bound this event, so that binding must be removed first. The
    // replacement passes a callback that closes this popup.
    gameOptionView->RemoveEvent(adjustEvent);
    gameOptionView->BindEvent(adjustEvent,
                              [this] { GameOptions::OnTouchSyncAdjust([self = Ref(this)] { self->Close(); }); });
}

void GameSettingPopup::OnTab(host::Toggle& tab) {
    // Switching tabs also notifies the tab being turned off; ignoring it avoids a second sound and
    // a wrong page.
    if (!tab.isOn()) return;
    PlaySound(PopupSoundType::Select);
    SetState(STATE(tab.object().tag));
}

void GameSettingPopup::SetState(STATE state) {
    // Updating the tabs without notification keeps this from calling OnTab again, so selecting a
    // page from code plays no sound.
    for (host::Toggle* tab : tabs->toggles()) tab->SetWithoutNotifying(tab->object().tag == int(state));
    for (int i = 0; i < std::ssize(pages); ++i) pages[i]->SetActive(i == int(state));
}

}
