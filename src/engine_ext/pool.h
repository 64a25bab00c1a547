#pragma once
#include "engine_ext/managed_component.h"

#include <vector>

namespace velmorine {

class Pool;

// A reusable object in a pool. It is active while it is in use.
class PoolCache : public ManagedComponent {
public:
    int Index() const { return index_; }  // position in its pool, or -1 if it doesn't belong to one
    // Changes whenever the entry is used again, and is unique across all pools.
    int64_t UniqueKey() const { return uniqueKey_; }
    Pool* Owner() const { return pool_; }
    bool Use() const { return use_; }

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void Destroyed() override;
    std::string ToString() const override;

private:
    friend class Pool;
    int index_ = -1;
    int64_t uniqueKey_ = 0;
    Ref<Pool> pool_;
    bool use_ = false;
};

// A fixed number of objects that are created with the layout, and then only shown and hidden. The entries are the
// children of `cacheBase` that have a PoolCache. By default, `cacheBase` is the pool's own object.
class Pool : public ManagedComponent {
public:
    Ref<host::SceneObject> cacheBase;

    int Count() const { return entries_.size(); }
    PoolCache* operator[](int index) const;           // null if there is no such entry
    auto begin() const { return Entry<Pool>{this}; }  // for (PoolCache* entry : pool)
    int end() const { return Count(); }
    int NextIndex();  // index of the next free entry, or -1
    int RemainCount() const { return Count() - VisibledCount(); }
    int VisibledCount() const { return visibleEntries_.size(); }
    // In the order in which they were shown.
    const std::vector<Ref<PoolCache>>& VisibleEntries() const { return visibleEntries_; }

    PoolCache* ShowCache(int index);
    bool HideCache(int index);  // false if it was not in use
    void HideAll();

    void Created() override;
    std::string ToString() const override;
    static void Fields(auto& field) { ManagedComponent::Fields(field), field("cacheBase", &Pool::cacheBase, true); }

protected:
    template <class T> struct Entry {  // an iterator that returns the same type as T's operator[]
        const T* pool;
        int index = 0;
        auto* operator*() const { return (*pool)[index]; }
        void operator++() { ++index; }
        friend bool operator==(Entry a, int end) { return a.index == end; }
    };

private:
    std::vector<Ref<PoolCache>> entries_, visibleEntries_;
    int nextIndex_ = 0;
};

}
