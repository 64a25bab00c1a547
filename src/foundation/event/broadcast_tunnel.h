#pragma once
#include "foundation/event/subscription.h"

#include <functional>
#include <list>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// An event bus: who announces on a key and who listens to it know nothing but the key. There is one bus for each pair
// of types. For the main thread alone.
//
//     listeners.push_back(UpdateTunnel::Add("com.corvanthel.update.mark", [this](const Areas&) { ShowMarks(); }));
template <class K, class V> class BroadcastTunnel {
public:
    using Receiver = std::function<void(const V&)>;

    static Subscription Add(const K& key, Receiver receiver) { return Lists()[key].Add(std::move(receiver)); }
    static std::vector<Subscription> Adds(const K& key, std::vector<Receiver> receivers) {  // in this order
        std::vector<Subscription> subscriptions;
        for (auto& receiver : receivers) subscriptions.push_back(Add(key, std::move(receiver)));
        return subscriptions;
    }

    // Calls, in the order of their registration, all who listen now. One that is taken off before its turn is not
    // called any more; one that is added meanwhile is called from the next time on. Allocates nothing.
    template <class Key> static void Notify(const Key& key, const V& value = {}) {
        if (auto found = Lists().find(key); found != Lists().end()) found->second.Notify(value);
    }

    static void NotifyAll(const V& value = {}) {  // whatever key they listen to
        for (auto& [key, list] : Lists()) list.Notify(value);
    }

    template <class Key> static bool RemoveAllByKey(const Key& key) {  // false if nobody listened
        auto found = Lists().find(key);
        return found != Lists().end() && found->second.Clear();
    }
    static void RemoveAll() {
        for (auto& [key, list] : Lists()) list.Clear();
    }

private:
    class List final : public Subscription::List {
    public:
        Subscription Add(Receiver receiver) {
            entries_.push_back({++newest_, std::move(receiver)});
            return {*this, newest_};
        }
        void Notify(const V& value) {
            struct Walk {
                List& list;
                Walk(List& list) : list(list) { ++list.walks_; }
                ~Walk() {
                    if (--list.walks_ == 0) list.Sweep();
                }
            } walk(*this);
            const uint64_t newest = newest_;
            for (auto entry = entries_.begin(); entry != entries_.end() && entry->id <= newest; ++entry)
                if (!entry->removed) entry->receiver(value);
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
            bool removed = false;
        };

        bool RemoveIf(const auto& chosen) {
            bool any = false;
            for (auto& entry : entries_)
                if (!entry.removed && chosen(entry)) entry.removed = any = unswept_ = true;
            if (walks_ == 0) Sweep();  // else a receiver that is just running would lose what it captured
            return any;
        }
        void Sweep() {
            if (!std::exchange(unswept_, false)) return;
            std::list<Entry> removed;  // emptied last: what goes with a receiver may itself call the bus
            for (auto entry = entries_.begin(); entry != entries_.end();) {
                auto next = std::next(entry);
                if (entry->removed) removed.splice(removed.end(), entries_, entry);
                entry = next;
            }
        }

        std::list<Entry> entries_;
        uint64_t newest_ = 0;
        int walks_ = 0;
        bool unswept_ = false;
    };

    static auto& Lists() {
        // Never destroyed, as subscriptions may live as long as the program. Keys are few and stay.
        static auto* lists = new std::map<K, List, std::less<>>;
        return *lists;
    }
};

// The bus of the text keys that begin with "com.corvanthel." or "jp.co.zevra.". It may name the areas that changed,
// such as "Inventory".
using Areas = std::vector<std::string>;
using UpdateTunnel = BroadcastTunnel<std::string, Areas>;

}
