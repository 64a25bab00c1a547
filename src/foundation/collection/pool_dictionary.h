#pragma once
#include <algorithm>
#include <cstdint>
#include <list>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace velmorine {

template <class K, class V> class PoolDictionaryAutoObj;

// A cache that limits both the number of its entries and their total weight, such as their size in memory. When it is
// full, it removes unused entries, starting with the least recently used. If that isn't enough, the weight can exceed
// its limit.
template <class K, class V> class PoolDictionary {
public:
    struct RefData {
        const K Key;
        V Value;
        int64_t Weight = 0;
        int RefCount = 0;
        // Number of times that RefCount has risen from 0.
        int ForegroundGeneration = 0;
        typename std::list<std::shared_ptr<RefData>>::iterator unusedPosition{};  // position in `unusedEntries_`
    };
    using Entry = std::shared_ptr<RefData>;  // keeps the data alive even after the cache has removed it
    enum class FLAG { Null, Committed, Uncommitted };

    int Capacity;
    int64_t WeightCapacity;  // limit for the total weight; 0 means no limit

    PoolDictionary(int capacity, int64_t weightCapacity) { Initialize(capacity, weightCapacity); }
    PoolDictionary(const PoolDictionary&) = delete;
    ~PoolDictionary() { sharedState_->dictionary = nullptr; }

    int64_t WeightCurrent() const { return totalWeight_; }
    int Count() const { return entries_.size(); }
    int CommitCount() const { return Count() - UncommitCount(); }
    int UncommitCount() const { return unusedEntries_.size(); }

    Entry TryGetValue(const K& key) const {  // returns null if there is no such key
        auto found = entries_.find(key);
        return found == entries_.end() ? nullptr : found->second;
    }
    FLAG QueryState(const K& key) const {
        const Entry entry = TryGetValue(key);
        return !entry ? FLAG::Null : entry->RefCount ? FLAG::Committed : FLAG::Uncommitted;
    }
    bool Contains(const K& key) const { return QueryState(key) != FLAG::Null; }
    bool IsCommitted(const K& key) const { return QueryState(key) == FLAG::Committed; }
    bool IsUncommitted(const K& key) const { return QueryState(key) == FLAG::Uncommitted; }
    int GetReferenceCount(const K& key) const {  // returns -1 if there is no such key
        const Entry entry = TryGetValue(key);
        return entry ? entry->RefCount : -1;
    }

    // Adds an entry. Throws an exception if an entry with this key is in use, or if all existing entries are in use and
    // leave no room for it.
    Entry Add(K key, V value, int64_t weight, bool isCommit = true) {
        if (IsCommitted(key)) throw std::invalid_argument("PoolDictionary Error: the key already exists");
        Remove(key);
        CheckWeight(weight, nullptr);
        auto entry = MakeEntry(std::move(key), std::move(value), weight);
        entries_.emplace(entry->Key, entry);
        totalWeight_ += entry->Weight;
        if (isCommit) entry->RefCount = entry->ForegroundGeneration = 1;
        else MarkUnused(entry);
        return entry;
    }
    // Changes an entry's weight. This may remove unused entries to make room.
    bool ModifyWeight(const K& key, int64_t weight) {
        const Entry entry = TryGetValue(key);
        if (!entry) return false;
        totalWeight_ -= std::exchange(entry->Weight, 0);
        if (weight > 0) CheckWeight(weight, entry.get());
        totalWeight_ += entry->Weight = std::max<int64_t>(weight, 0);
        return true;
    }

    Entry Commit(const K& key) {  // marks the entry as in use; returns null if there is no such key
        Entry entry = TryGetValue(key);
        if (entry && entry->RefCount++ == 0) ++entry->ForegroundGeneration, unusedEntries_.erase(entry->unusedPosition);
        return entry;
    }
    // Drops one reference to the entry, or all of them if `force` is true.
    bool Decommit(const K& key, bool force = false) {
        const Entry entry = TryGetValue(key);
        return entry && Release(entry, force);
    }
    // Drops a reference that was taken during `foregroundGeneration`. Returns false if that reference no longer exists.
    bool DecommitWithGeneration(const Entry& entry, int foregroundGeneration) {
        return entry->ForegroundGeneration == foregroundGeneration && TryGetValue(entry->Key) == entry &&
               Release(entry, false);
    }
    void DecommitForceAll() {
        for (auto& [key, entry] : entries_) Release(entry, true);
    }

    bool Remove(const K& key) {
        const Entry entry = TryGetValue(key);
        if (entry) Erase(entry);
        return entry != nullptr;
    }
    void RemoveUnusedAll() {
        while (!unusedEntries_.empty()) Erase(unusedEntries_.back());
    }
    void Initialize(int capacity, int64_t weightCapacity) {  // empties the cache and sets its limits
        Purge();
        Capacity = capacity, WeightCapacity = weightCapacity;
    }
    void Purge() {
        DecommitForceAll();
        RemoveUnusedAll();
    }

    // Visits the entries in use, in any order, then the unused ones, starting with the most recently used.
    template <class Action> void ForEach(Action action) const {
        for (auto& [key, entry] : entries_)
            if (entry->RefCount) action(*entry);
        for (auto& entry : unusedEntries_) action(*entry);
    }

    void UpdateGarbages() {  // drops the references of handles that were destroyed without calling Close()
        std::vector<EntryReference> releasedReferences;
        {
            std::lock_guard lock(sharedState_->mutex);
            releasedReferences.swap(sharedState_->releasedReferences);
        }
        for (auto& [entry, generation] : releasedReferences) DecommitWithGeneration(entry, generation);
    }

private:
    friend class PoolDictionaryAutoObj<K, V>;
    struct EntryReference {
        Entry entry;
        int generation;
    };
    struct SharedState {  // shared with the handles, which may outlive the cache
        PoolDictionary* dictionary;
        std::mutex mutex;
        std::vector<EntryReference> releasedReferences;
    };

    static Entry MakeEntry(K key, V value, int64_t weight) {
        return Entry(new RefData{std::move(key), std::move(value), std::max<int64_t>(weight, 0)});
    }
    void MarkUnused(const Entry& entry) {
        unusedEntries_.push_front(entry);
        entry->unusedPosition = unusedEntries_.begin();
    }
    bool Release(const Entry& entry, bool force) {
        if (entry->RefCount == 0) return false;
        entry->RefCount = force ? 0 : entry->RefCount - 1;
        if (entry->RefCount == 0) MarkUnused(entry);
        return true;
    }
    void Erase(Entry entry) {
        if (entry->RefCount == 0) unusedEntries_.erase(entry->unusedPosition);
        entry->RefCount = 0;
        totalWeight_ -= entry->Weight;
        entries_.erase(entry->Key);
    }
    void CheckWeight(int64_t weight, const RefData* modifiedEntry) {
        const auto hasRoom = [&] {
            return Count() < Capacity && (weight < 1 || WeightCapacity < 1 || weight + totalWeight_ < WeightCapacity);
        };
        if (unusedEntries_.empty() && !modifiedEntry && !entries_.empty() && !hasRoom())
            throw std::runtime_error("PoolDictionary Error: overflow");
        for (auto it = unusedEntries_.end(); it != unusedEntries_.begin() && !hasRoom();)
            if ((--it)->get() != modifiedEntry) Erase(*it++);
    }

    std::unordered_map<K, Entry> entries_;
    std::list<Entry> unusedEntries_;  // most recently used first
    int64_t totalWeight_ = 0;
    std::shared_ptr<SharedState> sharedState_ = std::make_shared<SharedState>(this);
};

// A handle that keeps a cache entry in memory. It can be destroyed on any thread.
template <class K, class V> class PoolDictionaryAutoObj {
public:
    using Dictionary = PoolDictionary<K, V>;

    PoolDictionaryAutoObj() = default;
    PoolDictionaryAutoObj(PoolDictionaryAutoObj&&) noexcept = default;
    PoolDictionaryAutoObj& operator=(PoolDictionaryAutoObj other) noexcept {
        std::swap(entry_, other.entry_), std::swap(generation_, other.generation_),
            std::swap(sharedState_, other.sharedState_);
        return *this;
    }
    ~PoolDictionaryAutoObj() {
        if (!sharedState_) return;
        std::lock_guard lock(sharedState_->mutex);
        sharedState_->releasedReferences.push_back({std::move(entry_), generation_});
    }

    const K* Key() const { return entry_ ? &entry_->Key : nullptr; }
    V* Value() const { return entry_ ? &entry_->Value : nullptr; }
    int Generation() const { return entry_ ? generation_ : -1; }
    // Returns -1 if the cache no longer exists or doesn't contain the key, and -2 if this object doesn't refer to a
    // cache.
    int RefCount() const {
        return !sharedState_              ? -2
               : sharedState_->dictionary ? sharedState_->dictionary->GetReferenceCount(entry_->Key)
                                          : -1;
    }

    void Open(K key, V value, int64_t weight, Dictionary& dictionary) {
        Close();
        HoldEntry(dictionary.Add(std::move(key), std::move(value), weight), dictionary);
    }
    void ForceSet(K key, V value, int64_t weight) {  // stores the value in this handle instead of a cache
        Close();
        entry_ = Dictionary::MakeEntry(std::move(key), std::move(value), weight);
    }
    bool Commit(const K& key, Dictionary& dictionary) {
        // Done before Close(), which could otherwise briefly leave the same entry unused.
        auto entry = dictionary.Commit(key);
        Close();
        if (entry) HoldEntry(std::move(entry), dictionary);
        return entry_ != nullptr;
    }
    void Close() {  // drops the reference immediately; must be called on the cache's thread
        if (sharedState_ && sharedState_->dictionary)
            sharedState_->dictionary->DecommitWithGeneration(entry_, generation_);
        sharedState_ = nullptr, entry_ = nullptr;
    }
    bool ModifyWeight(int64_t weight) {
        Dictionary* dictionary = sharedState_ ? sharedState_->dictionary : nullptr;
        return dictionary && dictionary->TryGetValue(entry_->Key) == entry_ &&
               dictionary->ModifyWeight(entry_->Key, weight);
    }

private:
    void HoldEntry(typename Dictionary::Entry entry, Dictionary& dictionary) {
        entry_ = std::move(entry), generation_ = entry_->ForegroundGeneration, sharedState_ = dictionary.sharedState_;
    }

    typename Dictionary::Entry entry_;
    int generation_ = -1;
    std::shared_ptr<typename Dictionary::SharedState> sharedState_;
};

}
