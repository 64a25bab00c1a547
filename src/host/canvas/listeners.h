#pragma once
#include "foundation/ref.h"

#include <functional>
#include <vector>

namespace velmorine::host {

// Those who want to hear of something, called in the order in which they came. What the layout itself asked for stands
// beside them, in a field of its own. They may be added and taken off while they are called.
//     button.clicked.Add([this] { Buy(); }, this);
template <class... A> class Listeners {
public:
    using Call = std::function<void(A...)>;

    int Add(Call call, Object* owner = nullptr) {  // with an owner, only as long as that is there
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
