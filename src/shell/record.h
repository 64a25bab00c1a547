#pragma once
#include <memory>
#include <utility>

namespace velmorine {

// Any record, passed on by who does not know its type. Copies are the same record. It is found by its own type and by
// those it derives from.
class Record {
public:
    Record() = default;
    template <class T>
        requires(!std::is_same_v<T, Record>)
    Record(T record) : held_(std::make_shared<Of<T>>(std::move(record))) {}

    template <class T> T* As() const { return dynamic_cast<T*>(held_.get()); }

    // As T. If it is no T, it becomes one that shares with it what is in Base.
    template <class T, class Base = T> T& Need() {
        if (T* found = As<T>()) return *found;
        T made;
        if (const Base* base = As<Base>()) static_cast<Base&>(made) = *base;
        *this = Record(std::move(made));
        return *As<T>();
    }

private:
    struct Held {
        virtual ~Held() = default;
    };
    template <class T> struct Of final : Held, T {
        explicit Of(T record) : T(std::move(record)) {}
    };
    std::shared_ptr<Held> held_;
};

}
