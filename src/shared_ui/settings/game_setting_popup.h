/*
 * Declares the settings popup, which holds three pages and a group of tabs, and the presenter that
 * opens it. A page is chosen by its STATE value, either by a tab or by a caller of SetState.
 */
#pragma once
#include "play/screen/game_option_view.h"
#include "shared_ui/settings/setting_view.h"
#include "shared_ui/settings/support_view.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class GameSettingPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Game_Setting";
    // The values are also the tags of the tabs and the indices of `pages`, so reordering them
    // means changing both.
    enum class STATE { Setting, GameOption, Support };  // the visible page
    void SetState(STATE state);
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("settingView", &GameSettingPopup::settingView);
        visit("gameOptionView", &GameSettingPopup::gameOptionView),
            visit("supportView", &GameSettingPopup::supportView);
        visit("tabs", &GameSettingPopup::tabs), visit("pages", &GameSettingPopup::pages),
            visit("OnTab", &GameSettingPopup::OnTab);
    }

private:
    void OnPopupDidStart() override;
    // Called for a tab whose state changes; its object's tag must be a valid STATE value.
    void OnTab(host::Toggle& tab);
    Ref<host::ToggleGroup> tabs;
    std::vector<Ref<host::SceneObject>> pages;  // indexed by STATE
    Ref<SettingView> settingView;
    Ref<GameOptionView> gameOptionView;
    Ref<SupportView> supportView;
};

// Lets the popup be opened as a presenter: Run waits until the popup has finished and then closes
// the presenter itself.
class GameSettingPresenter : public IPresenter {
    host::Routine Run() override {
        co_await Show<GameSettingPopup>();
        Close(true);
    }
};

}
