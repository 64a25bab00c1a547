#pragma once
#include "foundation/fields.h"
#include "records/storage/table.h"

#include <utility>

namespace velmorine::network {

// Shortens the text of __PRETTY_FUNCTION__ to a name such as "Storage<short, MusicData>".
std::string StorageTypeName(std::string_view functionSignature);
std::string ToIndentedJson(Value row);
[[noreturn]] void ThrowNotOpened(const std::string& storageName, const char* operation, const std::string& arguments);
[[noreturn]] void ThrowDuplicate(const std::string& storageName, int64_t key, Value row, Value existingRow);

// A global table for rows of type V, in insertion order: either master data, or the player's data from the server. A
// function `KeyOf(row)` must return the key of each row. Pointers to rows stay valid until the table is closed, cleared
// or reopened. On a closed table, Find, Contains, Add, AddArray and Remove throw; the other functions treat it as
// empty.
template <class K, class V> class Storage {
    struct Instance;

public:
    struct Entry : Table::Row {
        Entry(K key, V&& value) : Row(key), value(std::move(value)) {}
        K Key() const { return static_cast<K>(key); }
        Entry* Next() const { return static_cast<Entry*>(next); }
        Entry* Previous() const { return static_cast<Entry*>(previous); }
        V value;
    };

    static std::string CLASSNAME() { return StorageTypeName(__PRETTY_FUNCTION__); }

    static bool IsOpened() { return instance_ != nullptr; }
    static size_t Count() { return instance_ ? instance_->Count() : 0; }

    static void Open(std::vector<V> rows, const std::string& disposeTag = "Storage") {
        Close();
        instance_ = std::make_shared<Instance>();
        instance_->disposeTag = disposeTag;
        AddArray(std::move(rows));
        DisposeMap::AddObject(disposeTag, *instance_);
    }
    static void Close() {
        if (instance_) DisposeMap::RemoveObject(instance_->disposeTag, *instance_);
        instance_ = nullptr;
    }
    static void Clear() {
        if (instance_) Open({}, std::string(instance_->disposeTag));
    }

    static V* Find(K key) {
        if (!instance_) ThrowNotOpened(CLASSNAME(), "Find", std::to_string(key));
        return TryFind(key);
    }
    static V* TryFind(K key) {  // null if the key doesn't exist or the table is closed
        auto* row = instance_ ? instance_->Find(key) : nullptr;
        return row ? &static_cast<Entry*>(row)->value : nullptr;
    }
    static bool Contains(K key) {
        if (!instance_) ThrowNotOpened(CLASSNAME(), "Contains", std::to_string(key));
        return instance_->Find(key);
    }

    static void Add(K key, V value) {  // throws if the key already exists
        if (!instance_) ThrowNotOpened(CLASSNAME(), "Add", std::to_string(key) + ", " + ToIndentedJson(ValueOf(value)));
        if (V* existing = TryFind(key)) ThrowDuplicate(CLASSNAME(), key, ValueOf(value), ValueOf(*existing));
        instance_->TryAppend(std::make_unique<Entry>(key, std::move(value)));
    }
    static void AddArray(std::vector<V> rows) {  // keeps the first of several rows with the same key
        if (!instance_) ThrowNotOpened(CLASSNAME(), "AddArray", std::to_string(rows.size()) + " rows");
        instance_->Reserve(instance_->Count() + rows.size());
        for (V& row : rows) instance_->TryAppend(std::make_unique<Entry>(KeyOf(row), std::move(row)));
    }
    static bool Remove(K key) {
        if (!instance_) ThrowNotOpened(CLASSNAME(), "Remove", std::to_string(key));
        return instance_->Remove(key);
    }

    static Entry* First() { return instance_ ? static_cast<Entry*>(instance_->First()) : nullptr; }
    static Entry* Last() { return instance_ ? static_cast<Entry*>(instance_->Last()) : nullptr; }

    // for (MusicData& song : Storage<int16_t, MusicData>::Values()) …
    // If the table is closed or reopened during a loop, the loop continues over the old rows.
    static auto Values() {
        return RowRange([](Entry& entry) -> V& { return entry.value; });
    }
    static auto Keys() {
        return RowRange([](Entry& entry) { return entry.Key(); });
    }
    static auto KeyValues() {
        return RowRange([](Entry& entry) -> Entry& { return entry; });
    }

private:
    struct Instance : Table {
        void Dispose() override { Close(); }
    };
    static inline std::shared_ptr<Instance> instance_;

    template <class Getter> struct RowRange {
        explicit RowRange(Getter getter) : getter(getter) {}
        struct Iterator {
            std::shared_ptr<Instance> instance;
            Entry* entry;
            Getter getter;
            decltype(auto) operator*() const { return getter(*entry); }
            Iterator& operator++() { return entry = entry->Next(), *this; }
            bool operator==(std::nullptr_t) const { return !entry; }
        };
        Iterator begin() const { return {instance_, First(), getter}; }
        std::nullptr_t end() const { return nullptr; }
        Getter getter;
    };
};

}
