#include "network/manifest.h"

#include "basic/language_convert.h"
#include "basic/locale_control.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/lower.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/replaced.h"
#include "foundation/text/serialization.h"
#include "foundation/text/split.h"
#include "foundation/text/utf8.h"
#include "host/device/device.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {
namespace {

struct Entries {
    std::string permit, notice, api, ios, aos, cry, biv, trm_kr, trm_en, trm_jp, pri_kr, pri_en, pri_jp, webnotice;
    std::string fsc, tpv = "0", tbuc = "0", tbu, dtmv, furl_kr, furl_jp;  // optional
    static void Fields(auto& f) {
        using T = Entries;
        f("permit", &T::permit), f("not", &T::notice), f("api", &T::api), f("ios", &T::ios), f("aos", &T::aos);
        f("cry", &T::cry), f("biv", &T::biv), f("trm_kr", &T::trm_kr), f("trm_en", &T::trm_en);
        f("trm_jp", &T::trm_jp), f("pri_kr", &T::pri_kr), f("pri_en", &T::pri_en), f("pri_jp", &T::pri_jp);
        f("webnotice", &T::webnotice), f("fsc", &T::fsc, true), f("tpv", &T::tpv, true), f("tbuc", &T::tbuc, true);
        f("tbu", &T::tbu, true), f("dtmv", &T::dtmv, true), f("furl_kr", &T::furl_kr, true);
        f("furl_jp", &T::furl_jp, true);
    }
};

std::string NoticeIn(const std::string& address) {
    if (Utf16Length(address) < 5) return "";  // a placeholder, such as "none"
    if (LocaleControl::LanguageBuiltInType() == Language::None)
        LocaleControl::SetLanguageBuiltInType(LanguageConvert::ConvertLanguage(host::Device::Language()));
    return MiscUtility::ReplaceURL(address, LanguageConvert::GetLanguageCode(LocaleControl::LanguageBuiltInType()));
}

std::vector<std::string> Backgrounds(int count, const std::string& format) {
    std::vector<std::string> urls(std::clamp(count, 0, 100));
    for (size_t i = 0; i < urls.size(); ++i) urls[i] = Replaced(format, "{0}", std::to_string(i));
    return urls;
}

}

std::optional<Manifest> Manifest::Read(std::string_view text, std::string* why) {
    Entries it;
    std::string faults;
    if (!ParseJson(ValueOf(it), text, faults)) faults += "not a JSON object ";
    const auto given = nlohmann::json::parse(text, nullptr, false);  // an entry that is null isn't missing
    for (auto& field : TypeOf<Entries>().fields)
        if (!field.optional && !given.contains(field.name)) faults += fmt::format("{} is missing ", field.name);
    if (given.contains("not") && given["not"].is_null()) faults += "\"not\" is null ";
    const std::string cry = ToLower(it.cry);
    if (cry != "true" && cry != "false") faults += "cry is neither true nor false ";
    const auto termsVersion = ParseInteger(it.tpv), backgrounds = ParseInteger(it.tbuc);
    if (!termsVersion || !backgrounds) faults += "tpv or tbuc isn't a number ";
    if (!faults.empty()) {
        Log("manifest: {}", faults);
        if (why) *why = faults;
        return {};
    }

    const auto broken = Split(it.dtmv, "%");
    const bool isKorean = LocaleControl::LanguageBuiltInType() == Language::Korean;
    return Manifest{
        .api = it.api,
        .isCryption = cry == "true",
        .iosVersion = it.ios,
        .aosVersion = it.aos,
        .NoticeAddress = NoticeIn(it.notice),
        .PermitList = it.permit,
        .WebNoticeAddress = it.webnotice,
        .RefundAddress = isKorean ? it.furl_kr : it.furl_jp,
        .TermsAdress = {it.trm_kr, it.trm_en, it.trm_jp},
        .PolicyAddress = {it.pri_kr, it.pri_en, it.pri_jp},
        .BuiltInAddress = it.biv,
        .ForcedServerCode = it.fsc,
        .FinalTermsAndPolicyVersion = *termsVersion,
        .TitleBackgoundUrl = Backgrounds(*backgrounds, it.tbu),
        .enableTitleMovie = std::find(broken.begin(), broken.end(), host::Device::Model()) == broken.end(),
    };
}

}
