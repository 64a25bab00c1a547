#pragma once
#include "foundation/event/broadcast_tunnel.h"
#include "records/entity/users.h"

namespace velmorine {

// The signed-in player as the server told of him, with all that has changed since. None: nobody is signed in.
struct SignedIn {
    using Player = network::Player;
    static inline std::optional<Player> Me;
};

// One value of the signed-in player. While there is none, it reads as what it has when closed, and keeps nothing.
//     if (UserControl::FreeRuby() < 5) UserControl::FreeRuby.Set(5);
template <class T> struct PlayerValue {
    T network::Player::* member;
    std::string_view key = "";  // announced when it is set; see UserEvent
    std::string_view secondKey = "";
    int closed = 0;

    T operator()() const {
        if (SignedIn::Me) return *SignedIn::Me.*member;
        if constexpr (std::is_same_v<T, std::string>) return "";
        else return static_cast<T>(closed);
    }
    void Set(T value) const {
        if (!SignedIn::Me) return;
        *SignedIn::Me.*member = std::move(value);
        if (!key.empty()) UpdateTunnel::Notify(key);
        if (!secondKey.empty()) UpdateTunnel::Notify(secondKey);
    }
};

}
