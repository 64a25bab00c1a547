#include "host/canvas/touchable.h"

namespace velmorine::host {

void Touchable::Draw(Place& place) {
    if (place.touchable) place.canvas.areas.push_back({*this, place.toScreen, place.rect, place.clip});
}

}
