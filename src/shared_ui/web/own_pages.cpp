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

std::string OriginOf(std::string_view address) {
    const size_t end = address.find("://");
    if (end == address.npos) return "";
    std::string origin = ToLower(address.substr(0, address.find_first_of("/?#", end + 3)));
    const std::string scheme = origin.substr(0, end);
    const bool isPlain = std::all_of(origin.begin() + long(end) + 3, origin.end(), [](unsigned char c) {
        return c < 128 && (std::isalnum(c) || std::string_view(".-:[]").find(char(c)) != std::string_view::npos);
    });
    // Browsers remove tabs and similar characters before they parse an address.
    const bool isClean = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 127; });
    if (!isPlain || !isClean || origin.size() == end + 3 || (scheme != "http" && scheme != "https")) return "";
    const std::string_view usualPort = scheme == "http" ? ":80" : ":443";
    if (origin.ends_with(usualPort)) origin.resize(origin.size() - usualPort.size());
    return origin;
}

bool IsOwnPage(std::string_view address) {
    const std::string origin = OriginOf(address);
    if (origin.empty() || (origin.starts_with("http:") && !CheckUri::IsOnThisDevice(origin))) return false;
    const auto isIt = [&](const std::string& named) { return named.starts_with("http") && OriginOf(named) == origin; };
    Manifest& manifest = NetworkControl::manifest;
    for (const std::string* named : {&NetworkControl::ManifestAddress, &manifest.api, &manifest.NoticeAddress,
                                     &manifest.WebNoticeAddress, &manifest.RefundAddress, &manifest.BuiltInAddress})
        if (isIt(*named)) return true;
    if (std::ranges::any_of(manifest.TermsAdress, isIt) || std::ranges::any_of(manifest.PolicyAddress, isIt))
        return true;
    for (const URLs& file : Storage<int64_t, URLs>::Values())
        if (isIt(file.url)) return true;
    for (const GameConfigData& setting : Storage<int64_t, GameConfigData>::Values())
        if (isIt(setting.stringValue)) return true;
    for (const LocaleData& text : Storage<int64_t, LocaleData>::Values())
        if (isIt(text.koKR) || isIt(text.jaJP) || isIt(text.enUS)) return true;
    for (const NewsItem& news : NewsControl::LastGetNewsList)
        if (isIt(news.data.uri)) return true;
    return std::ranges::any_of(NoticeControl::GetList(), [&](auto& notice) { return isIt(notice.data.clickUrl); });
}

}
