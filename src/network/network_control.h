#pragma once
#include "network/manifest.h"

namespace velmorine {

// The game server's state at startup. `Updated` means that the game is too old for the server.
enum class ServerState { Unknown, Online, Maintenance, TimeOut, Updated, Error, Failed, NotReachable };

// Finds the game server and checks its state at startup. Afterwards, keeps the game's time in sync with the server's.
class NetworkControl {
public:
    static inline std::string ManifestAddress;  // content server URL, ending with "/"; empty if there is none

    static void Open();
    static void Close();
    static inline bool IsOpened = false;
    static inline bool IsDone = false;  // whether the server's state is known

    static inline ServerState State = ServerState::Unknown;
    static bool IsValid() { return State == ServerState::Online; }
    static inline int ServerStateErrCode = 0;              // ResponseCode of a failed request for the server's time
    static inline std::string ServerStateHttpErrorStatus;  // HTTP status, or a short reason
    // Why the manifest couldn't be loaded. If it is invalid, ServerAddressCheckError is "except", and
    // ServerAddressCheckExcept describes the problem.
    static inline std::string ServerAddressCheckError, ServerAddressCheckExcept;
    static inline Manifest manifest;  // NoticeAddress is also empty for players on the PermitList

    // The name of the content folder on the server.
    static std::string ContentServerCode();

    // Requests the server's time again if the device's clocks have drifted apart, for example because the game's clock
    // stops while the device sleeps. Waits while the network is down and doesn't repeat a failed request. Call this
    // once per frame.
    static void Update();

    // Requests the server's time again if the device's clocks have drifted apart. Returns true while this request is in
    // progress; the scene is suspended meanwhile. The request is postponed while a song is loading or running, during
    // the splash screen and while no player is signed in.
    static bool CheckTimeSync();

    // A player's data belongs to one type of server, such as "live". StoreServerType() saves the first type that the
    // player used.
    static void StoreServerType();
    static std::string GetServerType(std::string_view address);
    static bool DoesDifferPreviousServerType(std::string_view address);

    // Whether the player went from a song to the lobby while offline. The lobby then offers to reload.
    static inline bool CheckNetworkNotReachable = false;
};

}
