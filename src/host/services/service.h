#pragma once
#include <memory>

namespace velmorine::host {

// The one service of a kind: `Service<ShareSheet>()->Share(file, text)`. What a kind's own class does is the stand-in,
// which logs what it is asked and always answers; where there is the real thing, a class derived from it takes its
// place: `Service<ShareSheet>() = std::make_unique<…>()`.
template <class T> std::unique_ptr<T>& Service() {
    static auto service = std::make_unique<T>();
    return service;
}

}
