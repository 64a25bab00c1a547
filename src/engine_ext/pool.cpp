/*
 * Hands out a fixed set of child objects by index. OnCreated() registers and hides them, after
 * which callers usually ask NextIndex() for a free entry, pass it to ShowCache() and return it
 * with HideCache(). `use_` and `visibleEntries_` must change together, because RemainCount()
 * relies on the list.
 */
#include "engine_ext/pool.h"

#include <fmt/format.h>

namespace velmorine {

void Pool::OnCreated() {
    for (auto& child : (cacheBase ? *cacheBase : object()).children()) {
        auto* entry = child->Get<PoolCache>();
        if (!entry) continue;
        // Count() is read before the entry is added, so it equals the entry's position.
        entry->index_ = Count(), entry->pool_ = this;
        entries_.emplace_back(entry);
        entry->Hide();
    }
}

PoolCache* Pool::operator[](int index) const {
    return index >= 0 && index < Count() ? static_cast<PoolCache*>(entries_[index]) : nullptr;
}

// Doesn't reserve the entry: until ShowCache() is called, the next call returns the same index.
int Pool::NextIndex() {
    for (int remainingTries = Count(); remainingTries > 0; --remainingTries) {
        if (nextIndex_ >= Count()) nextIndex_ = 0;
        if (const PoolCache* entry = entries_[nextIndex_]; entry && !entry->Use()) return nextIndex_;
        ++nextIndex_;
    }
    return -1;
}

PoolCache* Pool::ShowCache(int index) {
    // Shared by all pools, so a key is never given out twice, even by different pools.
    static int64_t lastUniqueKey = 0;
    PoolCache* entry = (*this)[index];
    if (!entry) return nullptr;
    entry->Show();
    // Showing an entry that is already in use keeps its key and doesn't list it again.
    if (!std::exchange(entry->use_, true)) entry->uniqueKey_ = ++lastUniqueKey, visibleEntries_.emplace_back(entry);
    return entry;
}

bool Pool::HideCache(int index) {
    PoolCache* entry = (*this)[index];
    if (!entry) return false;
    entry->Hide();
    std::erase(visibleEntries_, entry);
    return std::exchange(entry->use_, false);
}

void Pool::HideAll() {
    // Goes through all entries rather than `visibleEntries_`, because HideCache() erases from that
    // list.
    for (PoolCache* entry : *this)
        if (entry && entry->Use()) HideCache(entry->Index());
}

std::string Pool::ToString() const {
    return fmt::format("{{Type:{}, Name:{}, Count:{}, Remain:{}}}", TypeName(), object().name, Count(), RemainCount());
}

void PoolCache::OnDestroyed() {
    if (pool_) pool_->HideCache(index_);
}

std::string PoolCache::ToString() const {
    return fmt::format("{{Type:{}, Index:{}, UniqueKey:{}, Used:{}}}", TypeName(), index_, uniqueKey_,
                       use_ ? "True" : "False");
}

}
