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
    bool useSelectServer = false;  // lets testers choose a server
    Device device{};
    bool useDevice = false;
    TrackingType trackingType{};
    bool trackingDebugMode = false;
    static void VisitFields(auto& visit) {
        visit("buildNumber", &BuildConfig::buildNumber), visit("serverVersion", &BuildConfig::serverVersion);
        visit("serverType", &BuildConfig::serverType), visit("useSelectServer", &BuildConfig::useSelectServer);
        visit("device", &BuildConfig::device), visit("useDevice", &BuildConfig::useDevice);
        visit("trackingType", &BuildConfig::trackingType), visit("trackingDebugMode", &BuildConfig::trackingDebugMode);
    }
    std::string ToString() const;  // formatted as indented JSON
};

// The version of this build and the servers to which it connects.
class VersionControl {
public:
    static constexpr BuildConfig Config{.serverType = ServerType::Live};

    static constexpr bool IsSelectServer = Config.useSelectServer;
    static velmorine::ServerType SelectServerType();
    // If SelectServerType() has already returned a server type, the new one takes effect the next time the program
    // starts.
    static void SetSelectedServerType(velmorine::ServerType type);
    static std::string BypassServerAddress();  // overrides the game server's address in the manifest if set
    static void SetBypassServerAddress(const std::string& address);

    static velmorine::ServerType ServerType() { return IsSelectServer ? SelectServerType() : Config.serverType; }
    static const char* ServerCode();  // name of the content server's folder for this server type
    static velmorine::ServerType GetServerType(std::string_view serverCode);

    static constexpr Device TargetDevice = Device::ANDROID;
    static std::string VersionString();
    static std::string VersionStringDevelopment(std::string_view buildDate, int buildSerial);
    static constexpr int VersionServer = Config.serverVersion;
    static int VersionClientAsset();  // version of the master data
    static constexpr TrackingType TrackingTypeValue = Config.trackingType;
    static constexpr const char* TrackingTypeString = TrackingTypeValue == TrackingType::Dev ? "dev" : "real";
    static constexpr bool TrackingDebug = Config.trackingDebugMode;

    // Sets `IsLessVersion` by comparing the game's version with `aosVersion`, the oldest version that the servers
    // accept. If `aosVersion` is invalid, returns false and changes nothing.
    static bool SetCutlineVersion(std::string_view iosVersion, std::string_view aosVersion);
    static inline bool IsLessVersion = false;  // whether the game is too old for the servers

    static inline std::string BuiltInAddress;  // URL of the basic texts and configuration
};

}
