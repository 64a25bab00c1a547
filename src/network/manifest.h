#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// What the content server tells first: where the game's server is, and in what state.
struct Manifest {
    std::string api;  // the server's address
    bool isCryption = false;
    std::string iosVersion, aosVersion;                     // the oldest that it takes
    std::string NoticeAddress;                              // a page, while it is closed for maintenance
    std::string PermitList;                                 // who is let in all the same
    std::string WebNoticeAddress, RefundAddress;            // pages
    std::array<std::string, 3> TermsAdress, PolicyAddress;  // in Korean, English and Japanese
    std::string BuiltInAddress;                             // of what the game has before it has downloaded anything
    std::string ForcedServerCode;  // content comes from its folder, in place of the build's own
    int FinalTermsAndPolicyVersion = 0;
    std::vector<std::string> TitleBackgoundUrl;  // the first is the label of the title movie
    bool enableTitleMovie = true;                // some devices can't show it

    // None if something is missing or wrong; the log says what, and so does `why`.
    static std::optional<Manifest> Read(std::string_view text, std::string* why = nullptr);
};

}
