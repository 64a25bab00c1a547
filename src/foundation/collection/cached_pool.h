#pragma once
#include <fmt/core.h>

#include <algorithm>
#include <concepts>
#include <deque>
#include <functional>
#include <span>
#include <stdexcept>

namespace velmorine {

// A linked list that reuses removed nodes, so that a list that changes every frame doesn't keep allocating memory. A
// reused node still contains its old value.
//
//     for (auto* node = notes.First(); node;) {
//         auto* next = node->Next();
//         if (node->Value.isOver) notes.Remove(node);
//         node = next;
//     }
template <class T> class CachedPool {
public:
    static constexpr int DEFAULT_CAPACITY = 16;

    class Node {
    public:
        T Value;
        Node* Next() const { return next_; }  // returns null if this is the last node
        Node* Previous() const { return previous_; }

    private:
        friend class CachedPool;
        explicit Node(T value) : Value(std::move(value)) {}
        Node *next_ = nullptr, *previous_ = nullptr;
        const void* owningList_ = nullptr;  // the list to which this node belongs
    };

    using TAllocator = std::function<T(CachedPool&)>;
    TAllocator Allocator;

    explicit CachedPool(TAllocator allocator = {}) : Allocator(std::move(allocator)) {}
    CachedPool(int capacity, TAllocator allocator) : Allocator(std::move(allocator)) { Reserve(capacity); }
    CachedPool(const CachedPool&) = delete;
    CachedPool& operator=(const CachedPool&) = delete;

    int Capacity() const { return usedNodes_.count + freeNodes_.count; }
    int FreeCount() const { return freeNodes_.count; }
    int Count() const { return usedNodes_.count; }
    Node* First() const { return usedNodes_.first; }
    Node* Last() const { return usedNodes_.last; }
    Node* FirstFree() const { return freeNodes_.first; }  // returns null if there are no unused nodes

    Node* AllocFirst() { return InsertFreeNode(usedNodes_.first); }
    Node* AllocLast() { return InsertFreeNode(nullptr); }
    Node* AllocBefore(Node* node) { return InsertFreeNode(CheckInUse(node)); }
    Node* AllocAfter(Node* node) { return InsertFreeNode(CheckInUse(node)->next_); }

    void Reserve(int capacity) {  // allocates nodes until there are at least `capacity`
        while (Capacity() < capacity) {
            if (!Allocator) throw std::logic_error("CachedPool: no allocator");
            freeNodes_.Link(&nodes_.emplace_back(Node(Allocator(*this))), nullptr);
        }
    }

    void Remove(Node* node) {
        usedNodes_.Unlink(CheckInUse(node));
        freeNodes_.Link(node, nullptr);
    }
    bool Remove(const T& value) {
        Node* node = Find(value);
        if (node) Remove(node);
        return node;
    }
    void RemoveFirst() { Remove(First()); }
    void RemoveLast() { Remove(Last()); }
    void Clear() {
        while (First()) RemoveFirst();
    }
    void Purge() { usedNodes_ = {}, freeNodes_ = {}, nodes_.clear(); }  // destroys all nodes, including unused ones

    template <std::predicate<const T&> Match> Node* Find(Match matches) const {
        Node* node = First();
        while (node && !matches(node->Value)) node = node->Next();
        return node;
    }
    template <std::predicate<const T&> Match> Node* FindLast(Match matches) const {
        Node* node = Last();
        while (node && !matches(node->Value)) node = node->Previous();
        return node;
    }
    Node* Find(const T& value) const {
        return Find([&](const T& other) { return other == value; });
    }
    Node* FindLast(const T& value) const {
        return FindLast([&](const T& other) { return other == value; });
    }
    bool Contains(const T& value) const { return Find(value); }

    struct Iterator {
        Node* node;
        T& operator*() const { return node->Value; }
        void operator++() { node = node->Next(); }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {First()}; }  // a range-based for loop visits only the nodes in use
    Iterator end() const { return {nullptr}; }

private:
    struct List {
        Node *first = nullptr, *last = nullptr;
        int count = 0;

        void Link(Node* node, Node* next) {  // inserts the node before `next`, or at the end if `next` is null
            Node* previous = next ? next->previous_ : last;
            node->next_ = next, node->previous_ = previous, node->owningList_ = this;
            (next ? next->previous_ : last) = node;
            (previous ? previous->next_ : first) = node;
            ++count;
        }
        void Unlink(Node* node) {
            (node->next_ ? node->next_->previous_ : last) = node->previous_;
            (node->previous_ ? node->previous_->next_ : first) = node->next_;
            --count;
        }
    };

    Node* CheckInUse(Node* node) const {
        if (!node || node->owningList_ != &usedNodes_)
            throw std::logic_error("CachedPool: the node is not in this list");
        return node;
    }
    Node* InsertFreeNode(Node* next) {
        if (!freeNodes_.last) Reserve(std::max(DEFAULT_CAPACITY, 2 * Capacity()));
        Node* node = freeNodes_.last;
        freeNodes_.Unlink(node);
        usedNodes_.Link(node, next);
        return node;
    }

    std::deque<Node> nodes_;
    List usedNodes_, freeNodes_;
};

// A CachedPool whose new nodes contain a default-constructed value.
template <class T> class CachedList : public CachedPool<T> {
public:
    using typename CachedPool<T>::Node;
    explicit CachedList(int capacity = 0) : CachedPool<T>(capacity, [](auto&) { return T(); }) {}
    CachedList(const CachedList& src) : CachedList(src.Capacity()) {
        for (const T& value : src) AddLast(value);
    }
    static CachedList Copy(const CachedList& src) { return src; }
    CachedList Clone() const { return *this; }

    Node* AddFirst(T value) { return SetValue(this->AllocFirst(), value); }
    Node* AddLast(T value) { return SetValue(this->AllocLast(), value); }
    Node* AddBefore(Node* node, T value) { return SetValue(this->AllocBefore(node), value); }
    Node* AddAfter(Node* node, T value) { return SetValue(this->AllocAfter(node), value); }

    void Poll(CachedList& buffer) {  // moves all values of `buffer` to the end of this list
        if (&buffer == this) return;
        for (const T& value : buffer) AddLast(value);
        buffer.Clear();
    }

    void CopyTo(std::span<T> array, int index) const {  // throws an exception if the values don't fit
        const int64_t length = array.size(), end = int64_t{index} + this->Count();
        if (index < 0 || end > length)
            throw std::out_of_range(fmt::format(
                "ERROR: CachedPool.CopyTo() failed. out of range(dst len = {}, end idx = {})", length, end));
        for (const T& value : *this) array[index++] = value;
    }

private:
    static Node* SetValue(Node* node, T& value) { return node->Value = std::move(value), node; }
};

}
