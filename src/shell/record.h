#pragma once
#include <memory>
#include <utility>

namespace velmorine {

// Holds a value of any class, for code that passes it on without knowing its type. Copies share the value. `As` accepts
// the value's own type and its base classes.
class Record {
public:
    Record() = default;
    template <class T>
        requires(!std::is_same_v<T, Record>)
    Record(T record) : held_(std::make_shared<Of<T>>(std::move(record))) {}

    template <class T> T* As() const { return dynamic_cast<T*>(held_.get()); }

    // Returns the value as a T. If it isn't one, replaces it with a new T whose `Base` part is copied from it.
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
