/*
 * Decides whether an address belongs to the game by comparing origins, that is scheme, host and
 * port. GetOrigin brings an address into a uniform form or rejects it with an empty string.
 * IsOwnPage applies it to the page and to the addresses known from the manifest, the data tables,
 * the news and the notices, and stops at the first match. Paths and queries play no part.
 */
#include "shared_ui/web/own_pages.h"

#include "foundation/text/lower.h"
#include "foundation/text/uri.h"
#include "network/client.h"
#include "network/network_control.h"
#include "records/asset/reference.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"
#include "state/lobby/news_control.h"
#include "state/lobby/notice_control.h"

#include <algorithm>
#include <cctype>

namespace velmorine {

using network::Storage;

std::string GetOrigin(std::string_view address) {
    const size_t schemeEnd = address.find("://");
    if (schemeEnd == address.npos) return "";
    std::string origin = ToLower(address.substr(0, address.find_first_of("/?#", schemeEnd + 3)));
    const std::string scheme = origin.substr(0, schemeEnd);
    const bool isPlainHost =
        std::all_of(origin.begin() + long(schemeEnd) + 3, origin.end(), [](unsigned char character) {
            return character < 128 && (std::isalnum(character) ||
                                       std::string_view(".-:[]").find(char(character)) != std::string_view::npos);
        });
    // Browsers remove some spaces and control characters before they parse an address. So they could open another page
    // than the one checked here.
    const bool isPrintable =
        std::ranges::none_of(address, [](unsigned char character) { return character <= ' ' || character == 127; });
    if (!isPlainHost || !isPrintable || origin.size() == schemeEnd + 3 || (scheme != "http" && scheme != "https"))
        return "";
    const std::string_view defaultPort = scheme == "http" ? ":80" : ":443";
    if (origin.ends_with(defaultPort)) origin.resize(origin.size() - defaultPort.size());
    return origin;
}

bool IsOwnPage(std::string_view address) {
    const std::string origin = GetOrigin(address);
    // An empty origin has to be refused here. Otherwise it would equal the empty result for a
    // listed address that GetOrigin rejects.
    if (origin.empty() || (origin.starts_with("http:") && !CheckUri::IsOnThisDevice(origin))) return false;
    const auto hasSameOrigin = [&](const std::string& trustedAddress) {
        // The prefix check skips ordinary texts and settings cheaply. A link in the middle of a
        // sentence doesn't count.
        return trustedAddress.starts_with("http") && GetOrigin(trustedAddress) == origin;
    };
    Manifest& manifest = NetworkControl::manifest;
    for (const std::string* trustedAddress :
         {&NetworkControl::ManifestAddress, &manifest.api, &manifest.NoticeAddress, &manifest.WebNoticeAddress,
          &manifest.RefundAddress, &manifest.BuiltInAddress})
        if (hasSameOrigin(*trustedAddress)) return true;
    if (std::ranges::any_of(manifest.TermsAdress, hasSameOrigin) ||
        std::ranges::any_of(manifest.PolicyAddress, hasSameOrigin))
        return true;
    for (const URLs& urlRow : Storage<int64_t, URLs>::Values())
        if (hasSameOrigin(urlRow.url)) return true;
    for (const GameConfigData& setting : Storage<int64_t, GameConfigData>::Values())
        if (hasSameOrigin(setting.stringValue)) return true;
    for (const LocaleData& text : Storage<int64_t, LocaleData>::Values())
        if (hasSameOrigin(text.koKR) || hasSameOrigin(text.jaJP) || hasSameOrigin(text.enUS)) return true;
    for (const NewsItem& news : NewsControl::LastGetNewsList)
        if (hasSameOrigin(news.data.uri)) return true;
    return std::ranges::any_of(NoticeControl::GetList(),
                               [&](auto& notice) { return hasSameOrigin(notice.data.clickUrl); });
}

}
