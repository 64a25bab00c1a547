#pragma once
#include "records/enums.h"

#include <string>
#include <string_view>

namespace velmorine {

enum class ServerType : int32_t { Unknown = -1, Dev, DevBeta, Qa, QaBeta, Review, Live };
enum class TrackingType : int32_t { Dev, Real };

struct BuildConfig {
    int buildNumber = 0;
    int serverVersion = 0;
    ServerType serverType{};
    bool useSelectServer = false;  // testers choose their server
    Device device{};
    bool useDevice = false;
    TrackingType trackingType{};
    bool trackingDebugMode = false;
    static void Fields(auto& f) {
        f("buildNumber", &BuildConfig::buildNumber), f("serverVersion", &BuildConfig::serverVersion);
        f("serverType", &BuildConfig::serverType), f("useSelectServer", &BuildConfig::useSelectServer);
        f("device", &BuildConfig::device), f("useDevice", &BuildConfig::useDevice);
        f("trackingType", &BuildConfig::trackingType), f("trackingDebugMode", &BuildConfig::trackingDebugMode);
    }
    std::string ToString() const;  // indented JSON
};

// Which build of the game this is, and which servers it talks to.
class VersionControl {
public:
    static constexpr BuildConfig Config{.serverType = ServerType::Live};

    static constexpr bool IsSelectServer = Config.useSelectServer;
    static velmorine::ServerType SelectServerType();
    static void SetSelectServerType(velmorine::ServerType type);  // counts from the next start on
    static std::string BypassServerAddress();                     // in place of the manifest's, if it is not empty
    static void SetBypassServerAddress(const std::string& address);

    static velmorine::ServerType ServerType() { return IsSelectServer ? SelectServerType() : Config.serverType; }
    static const char* ServerCode();  // as the content server's folders have it
    static velmorine::ServerType GetServerType(std::string_view server);

    static constexpr Device TargetDevice = Device::ANDROID;
    static std::string VersionString();
    static std::string VersionStringDevelopment(std::string_view buildDate, int buildSerial);
    static constexpr int VersionServer = Config.serverVersion;
    static int VersionClientAsset();  // of the master data
    static constexpr TrackingType TrackingTypeValue = Config.trackingType;
    static constexpr const char* TrackingTypeString = TrackingTypeValue == TrackingType::Dev ? "dev" : "real";
    static constexpr bool TrackingDebug = Config.trackingDebugMode;

    // Compares the game with the oldest version that the servers take. False, and nothing changes, if one is
    // unreadable.
    static bool SetCutlineVersion(std::string_view iosVersion, std::string_view aosVersion);
    static inline bool IsLessVersion = false;  // the game is too old

    static inline std::string BuiltInAddress;  // of what the game has before it has downloaded anything
};

}
