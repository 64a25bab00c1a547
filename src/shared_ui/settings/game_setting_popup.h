#pragma once
#include "play/screen/game_option_view.h"
#include "shared_ui/settings/setting_view.h"
#include "shared_ui/settings/support_view.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// All that the player can change, on three pages. Whatever he changes counts at once.
class GameSettingPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Game_Setting";
    enum class STATE { Setting, GameOption, Support };  // its pages
    void SetState(STATE state);
    static void Fields(auto& f) {
        Popup::Fields(f), f("settingView", &GameSettingPopup::settingView);
        f("gameOptionView", &GameSettingPopup::gameOptionView), f("supportView", &GameSettingPopup::supportView);
        f("tabs", &GameSettingPopup::tabs), f("pages", &GameSettingPopup::pages), f("OnTab", &GameSettingPopup::OnTab);
    }

private:
    void OnPopupDidStart() override;
    void OnTab(host::Toggle& tab);
    Ref<host::ToggleGroup> tabs;
    std::vector<Ref<host::SceneObject>> pages;  // by the tab's number, as STATE
    Ref<SettingView> settingView;
    Ref<GameOptionView> gameOptionView;
    Ref<SupportView> supportView;
};

class GameSettingPresenter : public IPresenter {
    host::Routine Run() override {
        co_await Show<GameSettingPopup>();
        Close(true);
    }
};

}
