#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// The first file that the game loads from the content server. It contains the game server's URL, whether the server is
// under maintenance, and other settings.
struct Manifest {
    std::string api;  // URL of the game server
    bool isCryption = false;
    std::string iosVersion, aosVersion;                     // oldest supported game versions
    std::string NoticeAddress;                              // URL of the maintenance page; empty outside maintenance
    std::string PermitList;                                 // IP addresses with access during maintenance
    std::string WebNoticeAddress, RefundAddress;            // web pages
    std::array<std::string, 3> TermsAdress, PolicyAddress;  // URLs of the Korean, English and Japanese documents
    std::string BuiltInAddress;                             // URL of the basic texts and configuration
    std::string ForcedServerCode;                           // content server folder; empty for the default
    int FinalTermsAndPolicyVersion = 0;
    std::vector<std::string> TitleBackgoundUrl;  // the first element is the title movie's label; see MovieLoader
    bool enableTitleMovie = true;                // false if the manifest excludes this device model

    // Returns std::nullopt on failure. The reason is logged and stored in `error`.
    static std::optional<Manifest> Read(std::string_view text, std::string* error = nullptr);
};

}
