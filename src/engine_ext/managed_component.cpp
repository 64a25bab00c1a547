#include "engine_ext/managed_component.h"

#include "engine_ext/hide.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <cstdlib>
#include <memory>

namespace velmorine {

bool ManagedComponent::IsShown() const { return !EngineExtension::IsHideTransform(&object()); }

void ManagedComponent::Active() { object().SetActive(true); }
void ManagedComponent::Inactive() { object().SetActive(false); }

void ManagedComponent::Hide() {
    if (!IsShown()) return;
    shownAt_ = object().box.pos.y;
    EngineExtension::HideTransform(&object());
}

void ManagedComponent::Show() {
    if (IsShown()) return;
    EngineExtension::ShowTransform(&object());
    float& y = object().box.pos.y;
    if (std::abs(y - shownAt_) < 0.125f) y = shownAt_;  // so far out, a float has no finer steps
}

std::string ManagedComponent::ToString() const { return fmt::format("{} ({})", object().name, TypeName()); }

std::string ManagedComponent::TypeName() const {
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), std::free);
    const std::string_view whole = name ? name.get() : "";
    return std::string(whole.substr(whole.rfind(':') + 1));
}

}
