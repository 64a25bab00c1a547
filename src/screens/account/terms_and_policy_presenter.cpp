/*
 * Fetches both legal texts before showing either, then passes them to the popup in three parts
 * each. A download waits until its request is done and reports failure as an empty string. The
 * presenter closes with true if the player agrees, and otherwise without a result.
 */
#include "screens/account/terms_and_policy_presenter.h"

#include "basic/locale_control.h"
#include "engine_ext/remote/www_file.h"
#include "screens/account/terms_and_policy_popup.h"
#include "screens/account/terms_text.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/account/account_control.h"

namespace velmorine {

// Downloads the terms or the privacy policy in the player's language. Returns an empty string on failure.
// `urlsByLanguage` contains the URLs for Korean, English and Japanese, in this order.
static host::Async<std::string> DownloadLegalText(std::array<std::string, 3> urlsByLanguage) {
    const Language language = LocaleControl::LanguageBuiltInType();
    // All languages other than Korean and Japanese use index 1, which is English.
    const std::string& url = urlsByLanguage[language == Language::Korean ? 0 : language == Language::Japanese ? 2 : 1];
    if (url.empty()) co_return "";
    // Kept in a local variable so that the indicator lasts for the whole download.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const auto download =
        WWWFile::LoadFrom_Location(WWWFile::TYPE::Bytes, WWWFile::Location::CreateNet(url, true));  // never saved
    co_await host::Until([&] { return download->IsDone; });
    co_return download->IsSucceed ? download->Utf8() : "";
}

host::Routine TermsAndPolicyPresenter::Run() {
    constexpr int termsTextId = 6024, agreeTextId = 20403113, unavailableTextId = 6055;
    const std::string terms = co_await DownloadLegalText(AccountControl::TermsAdress());
    // If the terms are missing, the policy isn't requested and stays empty, too. The check below
    // therefore covers both texts.
    const std::string policy = terms.empty() ? "" : co_await DownloadLegalText(AccountControl::PolicyAddress());
    if (policy.empty()) {
        co_await ViewControl::OpenNotice1BtnPopup(unavailableTextId);
        Restart::Open();
        co_return CloseWithoutResult();
    }
    TermsAndPolicyPopup::Param param;
    param.terms = SplitLegalText(terms), param.policy = SplitLegalText(policy);
    // The order matters: the popup uses the first message as the heading of the terms and the
    // second as that of the policy.
    for (int headingIndex : {0, 1})
        param.messages.push_back(LocaleControl::GetString(termsTextId, LocaleType::Message, headingIndex));
    param.agree = LocaleControl::GetString(agreeTextId);
    param.useBtnClose = false, param.backBtnLock = true;
    if ((co_await Show<TermsAndPolicyPopup>(param, termsTextId)).isOk) Close(true);
    else CloseWithoutResult();
}

}
