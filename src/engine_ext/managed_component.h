#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// The base of views, popups and widgets. Hiding moves the object out of sight and leaves it running; `Inactive` stops
// it.
class ManagedComponent : public host::Component {
public:
    host::SceneObject& CachedTransform() const { return object(); }

    bool IsActivate() const { return object().activeSelf(); }  // by its own flag
    bool IsShown() const;

    virtual void Active();
    virtual void Inactive();
    virtual void Show();
    virtual void Hide();

    virtual std::string ToString() const;  // for logs: "name (Type)"

protected:
    std::string TypeName() const;

private:
    float shownAt_ = 0;
};

}
