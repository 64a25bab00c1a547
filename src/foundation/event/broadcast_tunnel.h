#pragma once
#include "foundation/event/subscription.h"

#include <functional>
#include <list>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// An event bus: publishers and subscribers don't know each other, and only share a key. Main thread only.
//
//     listeners.push_back(UpdateTunnel::Add("com.corvanthel.update.mark", [this](const MenuNames&) { ShowMarks(); }));
template <class K, class V> class BroadcastTunnel {
public:
    using Receiver = std::function<void(const V&)>;

    static Subscription Add(const K& key, Receiver receiver) { return ReceiverLists()[key].Add(std::move(receiver)); }
    // Adds several receivers for the same key. They are called in this order.
    static std::vector<Subscription> Adds(const K& key, std::vector<Receiver> receivers) {
        std::vector<Subscription> subscriptions;
        for (auto& receiver : receivers) subscriptions.push_back(Add(key, std::move(receiver)));
        return subscriptions;
    }

    // Calls the key's receivers in the order in which they were added. Receivers added during this call have to wait
    // for the next one.
    template <class Key> static void Notify(const Key& key, const V& value = {}) {
        if (auto found = ReceiverLists().find(key); found != ReceiverLists().end()) found->second.Notify(value);
    }

    static void NotifyAll(const V& value = {}) {  // calls the receivers of all keys
        for (auto& [key, list] : ReceiverLists()) list.Notify(value);
    }

    template <class Key> static bool RemoveAllByKey(const Key& key) {  // returns false if the key had no receivers
        auto found = ReceiverLists().find(key);
        return found != ReceiverLists().end() && found->second.Clear();
    }
    static void RemoveAll() {
        for (auto& [key, list] : ReceiverLists()) list.Clear();
    }

private:
    class List final : public Subscription::List {
    public:
        Subscription Add(Receiver receiver) {
            entries_.push_back({++lastId_, std::move(receiver)});
            return {*this, lastId_};
        }
        void Notify(const V& value) {
            struct NotificationGuard {
                List& list;
                NotificationGuard(List& list) : list(list) { ++list.notificationDepth_; }
                ~NotificationGuard() {
                    if (--list.notificationDepth_ == 0) list.EraseRemovedEntries();
                }
            } guard(*this);
            const uint64_t lastIdAtStart = lastId_;
            for (auto it = entries_.begin(); it != entries_.end() && it->id <= lastIdAtStart; ++it)
                if (!it->isRemoved) it->receiver(value);
        }
        bool Remove(uint64_t id) override {
            return RemoveIf([id](auto& entry) { return entry.id == id; });
        }
        bool Clear() {
            return RemoveIf([](auto&) { return true; });
        }

    private:
        struct Entry {
            uint64_t id;
            Receiver receiver;
            bool isRemoved = false;
        };

        bool RemoveIf(const auto& matches) {
            bool hasMatch = false;
            for (auto& entry : entries_)
                if (!entry.isRemoved && matches(entry)) entry.isRemoved = hasMatch = hasRemovedEntries_ = true;
            // Don't destroy any receiver while receivers are being called, because it could be the one that is running.
            if (notificationDepth_ == 0) EraseRemovedEntries();
            return hasMatch;
        }
        void EraseRemovedEntries() {
            if (!std::exchange(hasRemovedEntries_, false)) return;
            std::list<Entry> removedEntries;  // destroyed last, because a destructor may call this class again
            for (auto it = entries_.begin(); it != entries_.end();) {
                auto nextIt = std::next(it);
                if (it->isRemoved) removedEntries.splice(removedEntries.end(), entries_, it);
                it = nextIt;
            }
        }

        std::list<Entry> entries_;
        uint64_t lastId_ = 0;
        int notificationDepth_ = 0;
        bool hasRemovedEntries_ = false;
    };

    static auto& ReceiverLists() {
        // Never destroyed, because some subscriptions exist until the program exits.
        static auto* lists = new std::map<K, List, std::less<>>;
        return *lists;
    }
};

// Tells receivers that something in the game may have changed. `MenuNames` can name the menus concerned, such as
// "Inventory".
using MenuNames = std::vector<std::string>;
using UpdateTunnel = BroadcastTunnel<std::string, MenuNames>;

}
