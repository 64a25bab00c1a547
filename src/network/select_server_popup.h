/*
 * Turns a tester's button press and optional URL into a Result. OnServer() stores the chosen
 * number, Update() keeps the OK button in step with the input, and OnClickOverride() writes the
 * Result on confirmation.
 */
#pragma once
#include "basic/version_control.h"
#include "foundation/text/parse_integer.h"
#include "host/canvas/input_field.h"
#include "host/canvas/toggle.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lets testers choose the server at startup. The popup can't be closed without choosing one.
class SelectServerPopup : public Popup {
public:
    static constexpr auto layout = "Popup_SelectServer";
    struct Result : Popup::Result {
        ServerType serverType = ServerType::Unknown;
        std::string redirectServer;  // URL to use instead of the manifest's game server; may be empty
    };
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("redirectServer", &SelectServerPopup::redirectServer);
        visit("isCheck", &SelectServerPopup::isCheck), visit("OnServer", &SelectServerPopup::OnServer);
    }
    void Update() override {
        // If isCheck is on, a URL is required as well; otherwise a chosen server is enough.
        SetBtnOkEnable(serverIndex_ >= 0 && (!isCheck->isOn() || !redirectServer->text().empty()));
    }

private:
    void OnStart() override {
        redirectServer->onEnterKey.Add([this] { btnOk->Click(); }, this);
    }
    void OnPopupDidStart() override {
        auto& param = GetParam();
        // These parameters are set before the base method is called, so that it already finds them
        // in place.
        param.backBtnLock = true, param.recycle = false, param.btnOkText = "SELECT";
        Popup::OnPopupDidStart();
        serverIndex_ = -1, redirectServer->Set(""), isCheck->Set(false);
    }
    void OnServer(host::SceneObject& button) {
        // The button's name is the ServerType number: a button named "2" selects ServerType(2). A
        // name that isn't a number gives -1, which keeps the OK button disabled.
        serverIndex_ = ParseInteger(button.name).value_or(-1);
        for (auto& sibling : button.parent()->children())
            sibling->Find("face")->Get<host::Image>()->artName =
                sibling.get() == &button ? "button_cyan" : "button_gray";
    }
    bool OnClickOverride(host::SceneObject*) override {
        auto& result = GetResult<Result>();
        result.serverType = ServerType(serverIndex_), result.redirectServer = redirectServer->text();
        return true;
    }

    Ref<host::InputField> redirectServer;
    Ref<host::Toggle> isCheck;
    int serverIndex_ = -1;
};

}
