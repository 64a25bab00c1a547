#pragma once
#include <memory>
#include <utility>

namespace velmorine {

// Holds an object of any class. Copies of a Record share the same object.
class Record {
public:
    Record() = default;
    template <class T>
        requires(!std::is_same_v<T, Record>)
    Record(T value) : value_(std::make_shared<ValueOf<T>>(std::move(value))) {}

    template <class T> T* As() const { return dynamic_cast<T*>(value_.get()); }

    // Returns the object as a T. An object of another class is replaced with a new T, which keeps the fields of `Base`
    // if the old object has them.
    template <class T, class Base = T> T& ConvertTo() {
        if (T* found = As<T>()) return *found;
        T replacement;
        if (const Base* base = As<Base>()) static_cast<Base&>(replacement) = *base;
        *this = Record(std::move(replacement));
        return *As<T>();
    }

private:
    struct AnyValue {
        virtual ~AnyValue() = default;
    };
    template <class T> struct ValueOf final : AnyValue, T {
        explicit ValueOf(T value) : T(std::move(value)) {}
    };
    std::shared_ptr<AnyValue> value_;
};

}
