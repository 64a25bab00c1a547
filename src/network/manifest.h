#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// The first file loaded from the content server. It contains the address and state of the game server.
struct Manifest {
    std::string api;  // URL of the game server
    bool isCryption = false;
    std::string iosVersion, aosVersion;                     // oldest game versions that the server accepts
    std::string NoticeAddress;                              // web page shown during maintenance, otherwise empty
    std::string PermitList;                                 // IP addresses that have access during maintenance
    std::string WebNoticeAddress, RefundAddress;            // web pages
    std::array<std::string, 3> TermsAdress, PolicyAddress;  // in Korean, English and Japanese
    std::string BuiltInAddress;                             // URL of a replacement for the built-in texts and settings
    std::string ForcedServerCode;                           // folder on the content server, if it isn't the default
    int FinalTermsAndPolicyVersion = 0;
    std::vector<std::string> TitleBackgoundUrl;  // the first one is the label of the title movie
    bool enableTitleMovie = true;                // false on devices that can't play it

    // Returns std::nullopt if something is missing or invalid. The reason is logged and stored in `error`.
    static std::optional<Manifest> Read(std::string_view text, std::string* error = nullptr);
};

}
