#pragma once
#include "foundation/event/broadcast_tunnel.h"
#include "records/entity/users.h"

namespace velmorine {

// The signed-in player's data, as received from the server and updated since. `Me` is empty if no player is signed in.
struct SignedInPlayer {
    using Player = network::Player;
    static inline std::optional<Player> Me;
};

// One value of the signed-in player. While no player is signed in, reading it returns `signedOutValue` (or an empty
// string), and Set() does nothing.
//     if (UserControl::FreeRuby() < 5) UserControl::FreeRuby.Set(5);
template <class T> struct PlayerValue {
    T network::Player::* member;
    std::string_view event = "";  // UserEvent sent when the value is set
    std::string_view secondEvent = "";
    int signedOutValue = 0;

    T operator()() const {
        if (SignedInPlayer::Me) return *SignedInPlayer::Me.*member;
        if constexpr (std::is_same_v<T, std::string>) return "";
        else return static_cast<T>(signedOutValue);
    }
    void Set(T value) const {
        if (!SignedInPlayer::Me) return;
        *SignedInPlayer::Me.*member = std::move(value);
        if (!event.empty()) UpdateTunnel::Notify(event);
        if (!secondEvent.empty()) UpdateTunnel::Notify(secondEvent);
    }
};

}
