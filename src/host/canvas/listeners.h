#pragma once
#include "foundation/ref.h"

#include <functional>
#include <vector>

namespace velmorine::host {

// The callbacks of an event, called in the order in which they were added:
//     button.onClicked.Add([this] { Buy(); }, this);
template <class... Arguments> class Listeners {
public:
    using Callback = std::function<void(Arguments...)>;

    // Returns an id for Remove(). If `owner` is set, the callback is no longer called once `owner` has been destroyed.
    int Add(Callback callback, Object* owner = nullptr) {
        entries_.push_back({++lastId_, bool(owner), owner, std::move(callback)});
        return lastId_;
    }
    void Remove(int id) {
        for (auto& entry : entries_)
            if (entry.id == id) entry.callback = {};
    }
    void Clear() {
        for (auto& entry : entries_) entry.callback = {};
    }

    bool IsEmpty() const { return entries_.empty(); }

    void operator()(Arguments... arguments) {
        if (entries_.empty()) return;
        for (size_t i = 0, initialCount = entries_.size(); i < initialCount && i < entries_.size(); ++i)
            if (const Callback callback = entries_[i].callback;
                callback && (!entries_[i].hasOwner || entries_[i].owner)) {
                ++activeCallCount_;
                callback(arguments...);
                --activeCallCount_;
            }
        if (activeCallCount_ == 0)
            std::erase_if(entries_, [](auto& entry) { return !entry.callback || (entry.hasOwner && !entry.owner); });
    }

private:
    struct Entry {
        int id;
        bool hasOwner;
        Ref<Object> owner;
        Callback callback;
    };
    std::vector<Entry> entries_;
    int lastId_ = 0, activeCallCount_ = 0;
};

}
