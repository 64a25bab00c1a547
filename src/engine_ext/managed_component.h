#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Base class for views, popups and many widgets. By default, `Hide` moves the object off the screen but keeps it
// running, while `Inactive` deactivates it.
class ManagedComponent : public host::Component {
public:
    host::SceneObject& CachedTransform() const { return object(); }

    bool IsActivate() const { return object().isSelfActive(); }  // can be true even if a parent is inactive
    bool IsShown() const;

    virtual void Active();
    virtual void Inactive();
    virtual void Show();
    virtual void Hide();

    virtual std::string ToString() const;  // returns "name (Type)" by default

protected:
    std::string TypeName() const;

private:
    float shownY_ = 0;
};

}
