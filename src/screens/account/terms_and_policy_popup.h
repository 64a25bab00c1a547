#pragma once
#include "host/canvas/toggle.h"
#include "shell/popup/message_popup.h"

#include <array>

namespace velmorine {

// A legal text with a heading and a checkbox for accepting it.
class TermsView : public View {
public:
    void SetData(const std::string& headingText, const std::array<std::string, 3>& sections,
                 const std::string& agreeText);
    bool IsAgreed() const { return toggle->isOn(); }
    static void VisitFields(auto& visit) {
        using Self = TermsView;
        View::VisitFields(visit), visit("heading", &Self::heading), visit("bars", &Self::headingBars),
            visit("maxWidth", &Self::maxWidth);
        visit("pieces", &Self::sectionTexts), visit("scroll", &Self::scroll), visit("toggle", &Self::toggle);
        visit("agree", &Self::agreeLabel);
    }

private:
    Ref<host::Text> heading, agreeLabel;
    std::vector<Ref<host::SceneObject>> headingBars;
    std::vector<Ref<host::Text>> sectionTexts;
    Ref<host::ScrollView> scroll;
    Ref<host::Toggle> toggle;
    float maxWidth = 350;  // combined width of the heading and the bars on both sides
};

// The terms of service and the privacy policy. The OK button is disabled until the player has agreed to both.
class TermsAndPolicyPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_TermsAndPolicy";
    struct Param : MessagePopup::Param {  // `messages` (inherited) contains the two headings
        std::array<std::string, 3> terms, policy;
        std::string agree;
    };
    static void VisitFields(auto& visit) {
        using Self = TermsAndPolicyPopup;
        MessagePopup::VisitFields(visit), visit("terms", &Self::terms), visit("policy", &Self::policy),
            visit("OnAgree", &Self::OnAgree);
    }

private:
    void OnPopupDidStart() override;
    void OnAgree(host::Toggle&);

    Ref<TermsView> terms, policy;
};

}
