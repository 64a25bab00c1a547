#pragma once
#include "app/game_test.h"
#include "host/canvas/toggle.h"
#include "play/screen/ingame_view.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

// Somebody who sees the game for the first time, and does what it asks for.
struct Newcomer {
    GameTest& game;
    std::string name = "Maren";  // then "Maren2" and on
    int names = 1;

    // What is asked now; empty while there is nothing to do.
    std::string Asked() const {
        if (Restart::IsRestarting) return "";
        if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return "lobby";  // which has popups of its own
        if (Popup* popup = Popup::Focused()) {
            const auto* content = popup->object().Find("contentsBase");
            const bool isThere = !popup->IsClosing() && content && content->visible;
            return isThere && !LoadingIndicator::IsActive() ? popup->object().name : "";
        }
        if (!SceneControl::SceneInstance()) return "";
        if (game.IsSeen("syncButton")) {  // which stays there while the screen grows dark
            const auto* button = game.player.scene.root.Find("syncButton")->Get<host::Button>();
            return button->IsUsable() ? "calibration" : "";
        }
        if (SceneControl::IsCurrentScene(SCENE_TYPE::Ingame)) return "its notes";
        const bool isTitle = SceneControl::IsCurrentScene(SCENE_TYPE::Title);
        return isTitle && game.IsSeen("loadBase") ? "title" : isTitle && game.IsSeen("mainBase") ? "main" : "";
    }

    void Answer(const std::string& asked) {
        const auto press = [this](const char* button) { EXPECT_TRUE(game.player.Press(button)) << button; };
        if (asked == "title") return press("loadBase");
        if (asked == "calibration") return press("syncButton");
        if (asked == "its notes")
            return IngameView::Instance()->DoEvent(IngameView::EVENT::DeprecatedInterface_ClearTutorial);
        if (asked == "Popup_Language") press("btnEnglish");
        if (asked == "Popup_TermsAndPolicy")
            for (const char* text : {"terms", "policy"}) {
                auto* toggle = game.player.scene.root.Find(text)->GetInChildren<host::Toggle>();
                toggle->Set(true);
            }
        if (asked == "Popup_Entry_Nickname") game.player.Type(name), name = "Maren" + std::to_string(++names);
        if (asked == "Popup_SelectFavoriteMember") press("toggle");
        game.player.Run(0.1);
        press("btnOk");
    }

    // Closes all that greets him where he is, until nothing more comes.
    void ReadAll() {
        for (double quiet = 0; quiet < 2; quiet += 0.1) {
            game.player.Run(0.1);
            if (LoadingIndicator::IsActive()) quiet = 0;
            Popup* popup = Popup::Focused();
            if (!popup || popup->IsClosing()) continue;
            quiet = 0;
            if (popup->object().name == "Popup_Gacha") game.player.Flick({9, 9}, {9, 9});  // a touch ends the show
            else popup->Ok();
        }
    }

    // Until `stop` is asked. Tells all that came before, "language terms …".
    std::string GoUntil(const std::string& stop) {
        std::string way;
        for (int step = 0; step < 20; ++step) {
            std::string asked;
            if (!game.Until([&] { return !(asked = Asked()).empty(); })) return way + "nothing";
            game.player.Run(0.5);
            if (Asked() != asked) continue;
            if (asked == stop) return way;
            way += asked + " ";
            Answer(asked);
            game.player.Run(0.3);
        }
        return way;
    }
};

}
