/*
 * Implements the default ways to show, hide and activate a component's object. Hide() and Show()
 * work as a pair through the saved y position.
 */
#include "engine_ext/managed_component.h"

#include "engine_ext/hide.h"
#include "foundation/text/type_name.h"

#include <fmt/format.h>

namespace velmorine {

bool ManagedComponent::IsShown() const { return !EngineExtension::IsHideTransform(&object()); }

void ManagedComponent::Active() { object().SetActive(true); }
void ManagedComponent::Inactive() { object().SetActive(false); }

void ManagedComponent::Hide() {
    // A second call would otherwise save the hidden position as the one to restore.
    if (!IsShown()) return;
    shownY_ = object().box.pos.y;
    EngineExtension::HideTransform(&object());
}

void ManagedComponent::Show() {
    if (IsShown()) return;
    EngineExtension::ShowTransform(&object());
    // Floats near 1,100,000 are 0.125 apart, so y = 10.3 comes back as 10.25 and is corrected to
    // 10.3. A larger difference means that the object was moved while hidden, and the new position
    // is kept.
    float& y = object().box.pos.y;
    // Hiding adds such a large offset that the position is rounded, so this restores the exact value.
    if (std::abs(y - shownY_) < 0.125f) y = shownY_;
}

std::string ManagedComponent::ToString() const { return fmt::format("{} ({})", object().name, TypeName()); }

std::string ManagedComponent::TypeName() const { return velmorine::TypeName(typeid(*this)); }

}
