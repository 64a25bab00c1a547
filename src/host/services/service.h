#pragma once
#include <memory>

namespace velmorine::host {

// Returns the instance of a service, as in `Service<ShareSheet>()->Share(file, text)`. By default, this is a local
// implementation. To connect a real online service, assign an instance of a derived class.
template <class T> std::unique_ptr<T>& Service() {
    static auto service = std::make_unique<T>();
    return service;
}

}
