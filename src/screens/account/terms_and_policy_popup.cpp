/*
 * Copies the texts from the parameters into two TermsView objects, and looks at both checkboxes
 * again whenever one of them changes.
 */
#include "screens/account/terms_and_policy_popup.h"

namespace velmorine {

void TermsView::SetData(const std::string& headingText, const std::array<std::string, 3>& sections,
                        const std::string& agreeText) {
    heading->text = headingText, agreeLabel->text = agreeText;
    // With a maxWidth of 350 and a heading 150 wide, each bar gets 100. A heading wider than
    // maxWidth gives 0 instead of a negative width.
    const float barWidth = std::max(0.f, (maxWidth - heading->PreferredWidth()) / 2);
    for (host::SceneObject* bar : headingBars) bar->box.size.x = barWidth;
    for (size_t i = 0; i < sectionTexts.size() && i < sections.size(); ++i) {
        sectionTexts[i]->text = sections[i];
        sectionTexts[i]->object().SetActive(!sections[i].empty());
    }
    scroll->SetContentAnchoredPosition({});
    // Doesn't notify, so the reset can't trigger OnAgree and its sound.
    toggle->SetWithoutNotifying(false);
}

void TermsAndPolicyPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    auto& param = GetParam<Param>();
    // Makes both indexes below valid even if the caller passed fewer headings.
    param.messages.resize(2);
    terms->SetData(param.messages[0], param.terms, param.agree);
    policy->SetData(param.messages[1], param.policy, param.agree);
    SetBtnOkEnable(false);
}

void TermsAndPolicyPopup::OnAgree(host::Toggle&) {
    PlaySound(PopupSoundType::Small);
    SetBtnOkEnable(terms->IsAgreed() && policy->IsAgreed());
}

}
