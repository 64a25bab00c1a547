#pragma once
#include "records/enums.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shown while the player watches an advertisement. By default, OK is disabled until they have watched it to the end.
class ADPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_AD";
    struct Param : MessagePopup::Param {
        ADType type{};
        bool isOkEnable = false;                // enables OK as soon as the popup opens
        std::string loadingText, completeText;  // labels of the OK button
        // Animated dots shown after `loadingText`. The invisible dots keep the text from moving.
        std::vector<std::string> pointText{".<color=#ff000000>..</color>", "..<color=#ff000000>.</color>", "..."};
        float pointChangeTime = 0.5f;   // seconds until the next text in `pointText` is shown
        std::function<bool()> isSetOn;  // whether the advertisement has been watched
    };
    static void VisitFields(auto& visit) { MessagePopup::VisitFields(visit), visit("diamonds", &ADPopup::diamonds); }

private:
    void OnPopupDidStart() override;
    host::Routine OnProgress();
    Ref<host::SceneObject> diamonds;
};

class ADPresenter : public IPresenter {
    host::Routine Run() override;
};

}
