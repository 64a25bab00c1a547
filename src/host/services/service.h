#pragma once
#include <memory>

namespace velmorine::host {

// The only instance of a service: `Service<ShareSheet>()->Share(file, text)`. By default, it is a stub that runs
// without the real service. To connect the real one, replace the stub with an instance of a derived class:
// `Service<ShareSheet>() = std::make_unique<…>()`.
template <class T> std::unique_ptr<T>& Service() {
    static auto service = std::make_unique<T>();
    return service;
}

}
