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
    };
    static void Fields(auto& f) { MessagePopup::Fields(f); }

private:
    void OnPopupDidStart() override;
    host::Routine OnProgress();
};

class ADPresenter : public IPresenter {
    host::Routine Run() override;
};

}
