#pragma once
#include "network/manifest.h"

namespace velmorine {

// Updated: this game is too old for it.
enum class ServerState { Unknown, Online, Maintenance, TimeOut, Updated, Error, Failed, NotReachable };

// Finds the game's server when the game starts, and tells in what state it is.
class NetworkControl {
public:
    static inline std::string ManifestAddress;  // a setting: the content server, with "/" at the end

    static void Open();
    static void Close();
    static inline bool IsOpened = false;
    static inline bool IsDone = false;  // the server's state is known

    static inline ServerState State = ServerState::Unknown;
    static bool IsValid() { return State == ServerState::Online; }
    static inline int ServerStateErrCode = 0;              // why it is not
    static inline std::string ServerStateHttpErrorStatus;  // the same
    // Why there is no manifest: what the load failed with, or "except" and what is wrong in it.
    static inline std::string ServerAddressCheckError, ServerAddressCheckExcept;
    static inline Manifest manifest;  // its notice is empty, too, for whom the server lets in

    static std::string ContentServerCode();  // names the folder of the content: the manifest's, else the build's own

    // Each frame: a machine that has slept tells nobody, but only its own clock has gone on meanwhile. The network may
    // need a moment longer to wake.
    static void Update();

    // Compares the clocks of server and device. True if they are apart: then the scene stands still until the server
    // has told the time.
    static bool CheckTimeSync();

    // A player's game belongs to one kind of server, such as "live": the one that it first signed in to.
    static void StoreServerType();
    static std::string GetServerType(std::string_view address);
    static bool DoesDifferPreviousServerType(std::string_view address);

    static inline bool CheckNetworkNotReachable = false;  // a play that ended without a network, to the lobby
};

}
