#pragma once
#include <cstdint>
#include <utility>

namespace velmorine {

// Represents a registered receiver, and removes it when destroyed.
class [[nodiscard]] Subscription {
public:
    struct List {
        virtual bool Remove(uint64_t id) = 0;

    protected:
        ~List() = default;
    };

    Subscription() = default;
    Subscription(List& list, uint64_t id) : list_(&list), id_(id) {}
    Subscription(Subscription&& other) noexcept : list_(std::exchange(other.list_, nullptr)), id_(other.id_) {}
    Subscription& operator=(Subscription&& other) noexcept {
        std::swap(list_, other.list_), std::swap(id_, other.id_);
        other.Remove();
        return *this;
    }
    ~Subscription() { Remove(); }

    bool Remove() {  // returns false if the receiver had already been removed
        List* list = std::exchange(list_, nullptr);
        return list && list->Remove(id_);
    }

private:
    List* list_ = nullptr;
    uint64_t id_ = 0;
};

}
