#include "records/storage/dispose_map.h"

#include <algorithm>
#include <exception>
#include <map>
#include <utility>
#include <vector>

namespace velmorine::network {
namespace {

using Group = std::vector<IDisposable*>;
std::map<std::string, Group> groups;

// Disposes of all objects, even if some of them throw. `firstError` keeps the first exception for the caller to
// rethrow.
void Dispose(const Group& group, std::exception_ptr& firstError) {
    for (auto* object : group) try {
            object->Dispose();
        } catch (...) {
            if (!firstError) firstError = std::current_exception();
        }
}

}

void DisposeMap::AddObject(const std::string& tag, IDisposable& object) { groups[tag].push_back(&object); }

bool DisposeMap::RemoveObject(const std::string& tag, const IDisposable& object) {
    auto found = groups.find(tag);
    if (found == groups.end()) return false;
    Group& group = found->second;
    auto position = std::find(group.begin(), group.end(), &object);
    if (position == group.end()) return false;
    group.erase(position);
    return true;
}

// Objects may remove themselves from their group while they are being disposed of. The groups are taken out of the map
// first, so that they don't change during the loop.

bool DisposeMap::DisposeAllByTag(const std::string& tag) {
    auto groupNode = groups.extract(tag);
    if (!groupNode) return false;
    std::exception_ptr firstError;
    Dispose(groupNode.mapped(), firstError);
    if (firstError) std::rethrow_exception(firstError);
    return true;
}

void DisposeMap::DisposeAll() {
    std::exception_ptr firstError;
    for (auto& [tag, group] : std::exchange(groups, {})) Dispose(group, firstError);
    if (firstError) std::rethrow_exception(firstError);
}

void DisposeMap::Reset() { groups.clear(); }

}
