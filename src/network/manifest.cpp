/*
 * Parses the manifest's JSON text and converts it into a Manifest. The entries are first read as
 * plain strings into Entries, then checked together, and only converted to flags, numbers, lists
 * and localized addresses once no error is left. A caller therefore gets either a complete
 * Manifest or none. Reading depends on the current language and device model, and it can set the
 * language if there is none yet.
 */
#include "network/manifest.h"

#include "basic/language_convert.h"
#include "basic/locale_control.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/lower.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/replace_all.h"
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
    // The "0" defaults let a manifest without "tpv" or "tbuc" pass the number check in Read; an
    // empty string isn't a number.
    std::string fsc, tpv = "0", tbuc = "0", tbu, dtmv, furl_kr, furl_jp;  // optional entries of the manifest
    // Connects JSON names with members. The names can differ, as with "not" and `notice`, and a
    // third argument of true marks an entry as optional.
    static void VisitFields(auto& visit) {
        using Self = Entries;
        visit("permit", &Self::permit), visit("not", &Self::notice), visit("api", &Self::api), visit("ios", &Self::ios);
        visit("aos", &Self::aos), visit("cry", &Self::cry), visit("biv", &Self::biv), visit("trm_kr", &Self::trm_kr);
        visit("trm_en", &Self::trm_en), visit("trm_jp", &Self::trm_jp), visit("pri_kr", &Self::pri_kr);
        visit("pri_en", &Self::pri_en), visit("pri_jp", &Self::pri_jp), visit("webnotice", &Self::webnotice);
        visit("fsc", &Self::fsc, true), visit("tpv", &Self::tpv, true), visit("tbuc", &Self::tbuc, true);
        visit("tbu", &Self::tbu, true), visit("dtmv", &Self::dtmv, true), visit("furl_kr", &Self::furl_kr, true);
        visit("furl_jp", &Self::furl_jp, true);
    }
};

std::string LocalizeNoticeUrl(const std::string& url) {
    // An empty result means that there is no maintenance, so a short value such as "none", with 4
    // characters, has the same effect as "".
    if (Utf16Length(url) < 5) return "";  // too short for a URL
    // The URL needs a language code, so a language that isn't set yet is taken from the device.
    // This changes the setting for the whole game.
    if (LocaleControl::LanguageBuiltInType() == Language::None)
        LocaleControl::SetLanguageBuiltInType(LanguageConvert::ConvertLanguage(host::Device::Language()));
    return MiscUtility::ReplaceURL(url, LanguageConvert::GetLanguageCode(LocaleControl::LanguageBuiltInType()));
}

std::vector<std::string> CreateBackgroundUrls(int count, const std::string& urlFormat) {
    // The clamp keeps a negative or huge count in the manifest from causing a failed or excessive
    // allocation.
    std::vector<std::string> urls(std::clamp(count, 0, 100));
    // Numbering starts at 0: a count of 2 and "bg{0}.png" give "bg0.png" and "bg1.png". A format
    // without "{0}" gives the same URL each time.
    for (size_t i = 0; i < urls.size(); ++i) urls[i] = ReplaceAll(urlFormat, "{0}", std::to_string(i));
    return urls;
}

}

std::optional<Manifest> Manifest::Read(std::string_view text, std::string* error) {
    Entries entries;
    std::string errors;
    if (!ParseJson(ValueOf(entries), text, errors)) errors += "not a JSON object; ";
    // ParseJson() doesn't report missing entries. Null entries count as present.
    const auto json = nlohmann::json::parse(text, nullptr, false);
    // Errors are collected instead of returned one by one, so the log names every missing entry at
    // once. If the text isn't valid JSON, contains() is false throughout and all required entries
    // are listed too.
    for (auto& field : TypeOf<Entries>().fields)
        if (!field.isOptional && !json.contains(field.name)) errors += fmt::format("\"{}\" is missing; ", field.name);
    if (json.contains("not") && json["not"].is_null()) errors += "\"not\" is null; ";
    // The flag arrives as text, and its case doesn't matter: "True" is accepted, "1" is not.
    const std::string cry = ToLower(entries.cry);
    if (cry != "true" && cry != "false") errors += "\"cry\" must be true or false; ";
    const auto termsVersion = ParseInteger(entries.tpv), backgroundCount = ParseInteger(entries.tbuc);
    if (!termsVersion || !backgroundCount) errors += "\"tpv\" and \"tbuc\" must be numbers; ";
    if (!errors.empty()) {
        Log("manifest: {}", errors);
        if (error) *error = errors;
        return {};
    }

    // The models are separated by percent signs and compared as whole names, so "A1%B2" turns the
    // movie off for "A1" but not for "A10".
    const auto modelsWithoutMovie = Split(entries.dtmv, "%");
    const bool isKorean = LocaleControl::LanguageBuiltInType() == Language::Korean;
    // Designated initializers must follow the order in which Manifest declares its members, so a
    // new member goes in the same place in both.
    return Manifest{
        .api = entries.api,
        .isCryption = cry == "true",
        .iosVersion = entries.ios,
        .aosVersion = entries.aos,
        .NoticeAddress = LocalizeNoticeUrl(entries.notice),
        .PermitList = entries.permit,
        .WebNoticeAddress = entries.webnotice,
        .RefundAddress = isKorean ? entries.furl_kr : entries.furl_jp,
        .TermsAdress = {entries.trm_kr, entries.trm_en, entries.trm_jp},
        .PolicyAddress = {entries.pri_kr, entries.pri_en, entries.pri_jp},
        .BuiltInAddress = entries.biv,
        .ForcedServerCode = entries.fsc,
        .FinalTermsAndPolicyVersion = *termsVersion,
        .TitleBackgoundUrl = CreateBackgroundUrls(*backgroundCount, entries.tbu),
        .enableTitleMovie = std::find(modelsWithoutMovie.begin(), modelsWithoutMovie.end(),
                                      host::Device::ModelName()) == modelsWithoutMovie.end(),
    };
}

}
