#pragma once
#include "engine_ext/managed_component.h"

#include <vector>

namespace velmorine {

class Pool;

// An entry of a pool. In use it is active, else not.
class PoolCache : public ManagedComponent {
public:
    int Index() const { return index_; }  // in its pool; -1 without one
    int64_t UniqueKey() const {
        return uniqueKey_;
    }  // of this use, in all pools: it tells whether the entry was reused
    Pool* Owner() const { return pool_; }
    bool Use() const { return use_; }

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void Destroyed() override;  // it is no longer in use
    std::string ToString() const override;

private:
    friend class Pool;
    int index_ = -1;
    int64_t uniqueKey_ = 0;
    Ref<Pool> pool_;
    bool use_ = false;
};

// A fixed number of things that are made with the layout, and then only shown and hidden: those among the children of
// `cacheBase`, or its own, that have a PoolCache.
class Pool : public ManagedComponent {
public:
    Ref<host::SceneObject> cacheBase;

    int Count() const { return pool_.size(); }
    PoolCache* operator[](int index) const;           // null where there is none
    auto begin() const { return Entry<Pool>{this}; }  // for (PoolCache* entry : pool)
    int end() const { return Count(); }
    int NextIndex();  // of a free one, in turn; -1 if there is none
    int RemainCount() const { return Count() - VisibledCount(); }
    int VisibledCount() const { return visibled_.size(); }
    const std::vector<Ref<PoolCache>>& Visibled() const { return visibled_; }  // the one shown first is the first

    PoolCache* ShowCache(int index);
    bool HideCache(int index);  // false if it was not in use
    void HideAll();

    void Created() override;
    std::string ToString() const override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("cacheBase", &Pool::cacheBase, true); }

protected:
    template <class T> struct Entry {  // as the pool's own type gives it
        const T* pool;
        int index = 0;
        auto* operator*() const { return (*pool)[index]; }
        void operator++() { ++index; }
        friend bool operator==(Entry a, int end) { return a.index == end; }
    };

private:
    std::vector<Ref<PoolCache>> pool_, visibled_;
    int next_ = 0;
};

}
