#pragma once
#include <string>

namespace velmorine::network {

struct IDisposable {
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

// Groups of objects that are disposed together, in the order in which they were added.
namespace DisposeMap {

void AddObject(const std::string& tag, IDisposable& object);
bool RemoveObject(const std::string& tag, const IDisposable& object);  // one entry of it; false if there is none
bool DisposeAllByTag(const std::string& tag);                          // false if nothing was ever added
void DisposeAll();
void Reset();  // forgets all, disposes nothing

}
}
