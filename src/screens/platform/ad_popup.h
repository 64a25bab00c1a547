#pragma once
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// An advertisement is on its way. Once it was watched to its end, OK brings what it was watched for.
class ADPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_AD";
    struct Param : MessagePopup::Param {
        std::string loadingText, completeText;  // of the OK button
        float pointChangeTime = 0.5f;           // seconds
        std::function<bool()> isSetOn;          // it was watched
        bool isDiamond = false;                 // which it brings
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
