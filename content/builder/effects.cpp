#include "builder.h"
#include "sound/sound.h"

#include <cmath>
#include <numbers>

namespace velmorine::content {

void PlanEffects(Plan& plan) {
    for (auto [name, pitch] : {std::pair{"button_normal", 880.0}, {"button_small", 1320.0}, {"button_cancel", 440.0}})
        plan.jobs.push_back({.name = name, .inputs = {}, .settings = {}, .make = [=]() -> std::vector<File> {
                                 Sound sound(0.15);
                                 for (size_t i = 0; i < sound.Size(); i++) {
                                     const double t = double(i) / rate;
                                     const double fade = std::min(1.0, t * 500) * std::exp(-t * 30);
                                     sound.left[i] = sound.right[i] =
                                         float(0.4 * fade * std::sin(2 * std::numbers::pi * pitch * t));
                                 }
                                 return {{std::string("new_soundfx/") + name + ".a.bytes", EncodeOgg(sound, 0.5)}};
                             }});
}

}
