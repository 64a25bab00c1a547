#pragma once
#include <memory>

namespace velmorine::host {

// The singleton instance of a service: `Service<ShareSheet>()->Share(file, text)`. By default, this is a local stub. To
// use the real service, replace the stub with a derived class: `Service<ShareSheet>() = std::make_unique<…>()`.
template <class T> std::unique_ptr<T>& Service() {
    static auto service = std::make_unique<T>();
    return service;
}

}
