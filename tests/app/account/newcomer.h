#pragma once
#include "app/game_test.h"
#include "host/canvas/toggle.h"
#include "play/screen/ingame_view.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

// Simulates a new player who does whatever the game asks.
struct Newcomer {
    GameTest& game;
    std::string name = "Maren";  // the next names are "Maren2", "Maren3" and so on
    int nameCount = 1;

    // Returns what the game is waiting for, such as "title" or the name of a popup. Empty if there is nothing to do.
    std::string CurrentStep() const {
        if (Restart::IsRestarting) return "";
        if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return "lobby";  // even if a popup is open there
        if (Popup* popup = Popup::Focused()) {
            const auto* content = popup->object().Find("contentsBase");
            const bool isOpen = !popup->IsClosing() && content && content->visible;
            return isOpen && !LoadingIndicator::IsActive() ? popup->object().name : "";
        }
        if (!SceneControl::SceneInstance()) return "";
        if (game.IsVisible("syncButton")) {  // the button stays visible while the screen fades out
            const auto* button = game.player.scene.root.Find("syncButton")->Get<host::Button>();
            return button->IsUsable() ? "calibration" : "";
        }
        if (SceneControl::IsCurrentScene(SCENE_TYPE::Ingame)) return "song";
        const bool isTitle = SceneControl::IsCurrentScene(SCENE_TYPE::Title);
        return isTitle && game.IsVisible("loadBase") ? "title" : isTitle && game.IsVisible("mainBase") ? "main" : "";
    }

    void CompleteStep(const std::string& step) {
        const auto press = [this](const char* button) { EXPECT_TRUE(game.player.Press(button)) << button; };
        if (step == "title") return press("loadBase");
        if (step == "calibration") return press("syncButton");
        if (step == "song")
            return IngameView::Instance()->DoEvent(IngameView::EVENT::DeprecatedInterface_ClearTutorial);
        if (step == "Popup_Language") press("btnEnglish");
        if (step == "Popup_TermsAndPolicy")
            for (const char* text : {"terms", "policy"}) {
                auto* toggle = game.player.scene.root.Find(text)->GetInChildren<host::Toggle>();
                toggle->Set(true);
            }
        if (step == "Popup_Entry_Nickname") game.player.Type(name), name = "Maren" + std::to_string(++nameCount);
        if (step == "Popup_SelectFavoriteMember") press("toggle");
        game.player.Run(0.1);
        press("btnOk");
    }

    // Closes all popups on the current screen, until none has appeared for two seconds.
    void CloseAllPopups() {
        for (double quietSeconds = 0; quietSeconds < 2; quietSeconds += 0.1) {
            game.player.Run(0.1);
            if (LoadingIndicator::IsActive()) quietSeconds = 0;
            Popup* popup = Popup::Focused();
            if (!popup || popup->IsClosing()) continue;
            quietSeconds = 0;
            if (popup->object().name == "Popup_Gacha") game.player.Flick({9, 9}, {9, 9});  // a touch ends the animation
            else popup->Ok();
        }
    }

    // Continues until the game waits for `stop`, or gives up after 20 attempts. Returns the steps before `stop`, each
    // followed by a space. If the game gets stuck, the last one is "nothing".
    std::string GoUntil(const std::string& stop) {
        std::string steps;
        for (int tries = 0; tries < 20; ++tries) {
            std::string step;
            if (!game.Until([&] { return !(step = CurrentStep()).empty(); })) return steps + "nothing";
            game.player.Run(0.5);
            if (CurrentStep() != step) continue;
            if (step == stop) return steps;
            steps += step + " ";
            CompleteStep(step);
            game.player.Run(0.3);
        }
        return steps;
    }
};

}
