#pragma once
#include "host/canvas/toggle.h"
#include "shell/popup/message_popup.h"

#include <array>

namespace velmorine {

// A text that the player must accept, with a heading and a checkbox.
class TermsView : public View {
public:
    void SetData(const std::string& heading, const std::array<std::string, 3>& pieces, const std::string& agree);
    bool IsAgreed() const { return toggle->on(); }
    static void Fields(auto& field) {
        using T = TermsView;
        View::Fields(field), field("heading", &T::heading), field("bars", &T::bars), field("maxWidth", &T::maxWidth);
        field("pieces", &T::pieces), field("scroll", &T::scroll), field("toggle", &T::toggle),
            field("agree", &T::agree);
    }

private:
    Ref<host::Text> heading, agree;
    std::vector<Ref<host::SceneObject>> bars;
    std::vector<Ref<host::Text>> pieces;
    Ref<host::ScrollView> scroll;
    Ref<host::Toggle> toggle;
    float maxWidth = 350;  // width of the heading, including the bars
};

// The terms of service and the privacy policy. The OK button is disabled until the player has agreed to both.
class TermsAndPolicyPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_TermsAndPolicy";
    struct Param : MessagePopup::Param {  // the inherited field `messages` contains the headings
        std::array<std::string, 3> terms, policy;
        std::string agree;
    };
    static void Fields(auto& field) {
        using T = TermsAndPolicyPopup;
        MessagePopup::Fields(field), field("terms", &T::terms), field("policy", &T::policy),
            field("OnAgree", &T::OnAgree);
    }

private:
    void OnPopupDidStart() override;
    void OnAgree(host::Toggle&);

    Ref<TermsView> terms, policy;
};

}
