#pragma once
#include "network/manifest.h"

namespace velmorine {

// `Updated` means that the game is too old for the server.
enum class ServerState { Unknown, Online, Maintenance, TimeOut, Updated, Error, Failed, NotReachable };

// Finds the game server at startup, and determines its state.
class NetworkControl {
public:
    static inline std::string ManifestAddress;  // a setting: URL of the content server, ending with "/"

    static void Open();
    static void Close();
    static inline bool IsOpened = false;
    static inline bool IsDone = false;  // the server's state is known

    static inline ServerState State = ServerState::Unknown;
    static bool IsValid() { return State == ServerState::Online; }
    static inline int ServerStateErrCode = 0;              // why the server isn't online
    static inline std::string ServerStateHttpErrorStatus;  // HTTP status, or a short reason
    // Why there is no manifest. The first text is the download error, or "except" if the manifest is invalid. The
    // second text then says what is wrong with it.
    static inline std::string ServerAddressCheckError, ServerAddressCheckExcept;
    static inline Manifest manifest;  // NoticeAddress is also empty for players on the PermitList

    // Returns the name of the content folder on the server. It comes from the manifest, or is the build's default.
    static std::string ContentServerCode();

    // Updates the time after the machine was asleep, because only the system clock keeps running meanwhile. If there is
    // no network, waits until it is available again. Call this once a frame.
    static void Update();

    // Compares the clocks of server and device. If they differ, returns true and suspends the scene until the server
    // has responded. Postponed during songs and while nobody is signed in.
    static bool CheckTimeSync();

    // A player's data belongs to one type of server, such as "live". StoreServerType remembers the first type that they
    // signed in to.
    static void StoreServerType();
    static std::string GetServerType(std::string_view address);
    static bool DoesDifferPreviousServerType(std::string_view address);

    static inline bool CheckNetworkNotReachable = false;  // a song ended offline, so the lobby offers to reload
};

}
