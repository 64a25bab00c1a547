#pragma once
#include "foundation/ref.h"

#include <functional>
#include <vector>

namespace velmorine::host {

// Callbacks for an event, called in the order in which they were added. They may be added and removed during a call.
// The callback that a layout sets is kept in a separate field.
//     button.clicked.Add([this] { Buy(); }, this);
template <class... A> class Listeners {
public:
    using Call = std::function<void(A...)>;

    int Add(Call call, Object* owner = nullptr) {  // with an owner, it is only called as long as that exists
        entries_.push_back({++newest_, bool(owner), owner, std::move(call)});
        return newest_;
    }
    void Remove(int id) {
        for (auto& entry : entries_)
            if (entry.id == id) entry.call = {};
    }
    void Clear() {
        for (auto& entry : entries_) entry.call = {};
    }

    bool Empty() const { return entries_.empty(); }

    void operator()(A... values) {
        if (entries_.empty()) return;
        for (size_t i = 0, count = entries_.size(); i < count && i < entries_.size(); ++i)
            if (const Call call = entries_[i].call; call && (!entries_[i].owned || entries_[i].owner)) {
                ++calls_;
                call(values...);
                --calls_;
            }
        if (calls_ == 0)
            std::erase_if(entries_, [](auto& entry) { return !entry.call || (entry.owned && !entry.owner); });
    }

private:
    struct Entry {
        int id;
        bool owned;
        Ref<Object> owner;
        Call call;
    };
    std::vector<Entry> entries_;
    int newest_ = 0, calls_ = 0;
};

}
