#pragma once
#include "engine_ext/managed_component.h"

#include <vector>

namespace velmorine {

class Pool;

// An object managed by a Pool, which only activates it while it is in use.
class PoolCache : public ManagedComponent {
public:
    int Index() const { return index_; }  // position in the pool, or -1 if the object isn't in a pool
    // Changes each time the object is reused, so callers can detect that it now shows something else.
    int64_t UniqueKey() const { return uniqueKey_; }
    Pool* Owner() const { return pool_; }
    bool Use() const { return use_; }

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void OnDestroyed() override;
    std::string ToString() const override;

private:
    friend class Pool;
    int index_ = -1;
    int64_t uniqueKey_ = 0;
    Ref<Pool> pool_;
    bool use_ = false;
};

// Reuses a fixed set of objects by showing and hiding them, which is faster than creating and destroying them. They
// must be children of `cacheBase` or, if that is null, of this object.
class Pool : public ManagedComponent {
public:
    Ref<host::SceneObject> cacheBase;

    int Count() const { return entries_.size(); }
    PoolCache* operator[](int index) const;  // null if `index` is out of range or the entry was destroyed
    auto begin() const { return EntryIterator<Pool>{this}; }
    int end() const { return Count(); }
    int NextIndex();  // index of the next free entry, or -1 if there is none
    int RemainCount() const { return Count() - VisibledCount(); }
    int VisibledCount() const { return visibleEntries_.size(); }
    const std::vector<Ref<PoolCache>>& VisibleEntries() const { return visibleEntries_; }

    PoolCache* ShowCache(int index);
    bool HideCache(int index);  // returns false if the entry wasn't in use or doesn't exist
    void HideAll();

    void OnCreated() override;
    std::string ToString() const override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("cacheBase", &Pool::cacheBase, true);
    }

protected:
    template <class T> struct EntryIterator {  // allows range-based for loops over a pool of type T
        const T* pool;
        int index = 0;
        auto* operator*() const { return (*pool)[index]; }
        void operator++() { ++index; }
        friend bool operator==(EntryIterator iterator, int endIndex) { return iterator.index == endIndex; }
    };

private:
    std::vector<Ref<PoolCache>> entries_, visibleEntries_;
    int nextIndex_ = 0;
};

}
