#pragma once
#include "records/enums.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// An advertisement is on its way. Once it was watched to its end, OK brings what it was watched for.
class ADPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_AD";
    struct Param : MessagePopup::Param {
        ADType type{};
        bool isOkEnable = false;                // at once: there is nothing to wait for
        std::string loadingText, completeText;  // of the OK button
        // After the loading text, one after the other. The points that are missing are there, but not seen: it keeps
        // its place.
        std::vector<std::string> pointText{".<color=#ff000000>..</color>", "..<color=#ff000000>.</color>", "..."};
        float pointChangeTime = 0.5f;   // seconds
        std::function<bool()> isSetOn;  // it was watched
    };
    static void Fields(auto& f) { MessagePopup::Fields(f), f("diamonds", &ADPopup::diamonds); }

private:
    void OnPopupDidStart() override;
    host::Routine OnProgress();
    Ref<host::SceneObject> diamonds;
};

class ADPresenter : public IPresenter {
    host::Routine Run() override;
};

}
