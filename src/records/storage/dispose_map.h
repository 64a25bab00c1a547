#pragma once
#include <string>

namespace velmorine::network {

struct IDisposable {
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

// Groups of objects that are disposed of together, in insertion order.
namespace DisposeMap {

void AddObject(const std::string& tag, IDisposable& object);
bool RemoveObject(const std::string& tag, const IDisposable& object);  // false if the object isn't in the group
bool DisposeAllByTag(const std::string& tag);                          // false if the tag is unknown
void DisposeAll();
void Reset();  // removes all objects without disposing of them

}
}
