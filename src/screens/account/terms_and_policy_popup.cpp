#include "screens/account/terms_and_policy_popup.h"

namespace velmorine {

void TermsView::SetData(const std::string& title, const std::array<std::string, 3>& textPieces,
                        const std::string& agreement) {
    heading->text = title, agree->text = agreement;
    const float barWidth = std::max(0.f, (maxWidth - heading->PreferredWidth()) / 2);
    for (host::SceneObject* bar : bars) bar->box.size.x = barWidth;
    for (size_t i = 0; i < pieces.size() && i < textPieces.size(); ++i) {
        pieces[i]->text = textPieces[i];
        pieces[i]->object().SetActive(!textPieces[i].empty());
    }
    scroll->SetContentAnchoredPosition({});
    toggle->SetWithoutNotifying(false);
}

void TermsAndPolicyPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    auto& param = GetParam<Param>();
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
