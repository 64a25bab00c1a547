#pragma once
#include "records/enums.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shown while the player watches an ad. By default, the OK button is disabled until they have watched the whole ad.
class ADPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_AD";
    struct Param : MessagePopup::Param {
        ADType type{};
        bool isOkEnable = false;                // enables the OK button as soon as the popup opens
        std::string loadingText, completeText;  // labels of the OK button before and after the ad has been watched
        // Animated dots after `loadingText`. Transparent dots keep the width constant, so that the text doesn't move.
        std::vector<std::string> pointText{".<color=#ff000000>..</color>", "..<color=#ff000000>.</color>", "..."};
        float pointChangeTime = 0.5f;   // seconds per step of this animation
        std::function<bool()> isSetOn;  // returns whether the ad has been watched to the end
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
