#pragma once
#include "foundation/event/broadcast_tunnel.h"
#include "records/entity/users.h"

namespace velmorine {

// The signed-in player: data from the server, including all later changes. `Me` is empty if nobody is signed in.
struct SignedIn {
    using Player = network::Player;
    static inline std::optional<Player> Me;
};

// One value of the signed-in player. If nobody is signed in, it returns `closed`, and Set() does nothing.
//     if (UserControl::FreeRuby() < 5) UserControl::FreeRuby.Set(5);
template <class T> struct PlayerValue {
    T network::Player::* member;
    std::string_view key = "";  // event sent when the value is set; see UserEvent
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
