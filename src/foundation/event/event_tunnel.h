#pragma once
#include <functional>
#include <map>
#include <stdexcept>

namespace velmorine {

// Lets one part of the game call another without depending on it. Each key can have only one receiver.
template <class K, class V> class EventTunnel {
public:
    using Receiver = std::function<void(const V&)>;

    static void Regist(const K& key, Receiver receiver) {
        if (!receivers_.try_emplace(key, std::move(receiver)).second)
            throw std::invalid_argument("EventTunnel: the key already has a receiver");
    }
    static void Send(const K& key, const V& value) {
        auto found = receivers_.find(key);
        if (found == receivers_.end()) return;
        const Receiver receiver = found->second;  // a copy, because the receiver may remove itself
        receiver(value);
    }
    static bool Unregist(const K& key) { return receivers_.erase(key) > 0; }
    static void UnregistAll() { receivers_.clear(); }

private:
    static inline std::map<K, Receiver> receivers_;
};

}
