#include "voices.h"

#include <fluidsynth.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace velmorine::content {

namespace {
constexpr auto font = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
}

Sound PlaySampled(int program, bool drums, bool sings, const std::vector<Note>& notes, double seconds) {
    const std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings(new_fluid_settings(),
                                                                                       delete_fluid_settings);
    fluid_settings_setnum(settings.get(), "synth.sample-rate", rate);
    fluid_settings_setnum(settings.get(), "synth.gain", 0.5);
    fluid_settings_setint(settings.get(), "synth.reverb.active", 0);
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);
    const std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth(new_fluid_synth(settings.get()),
                                                                              delete_fluid_synth);
    const int loaded = synth ? fluid_synth_sfload(synth.get(), font, 0) : FLUID_FAILED;
    if (loaded == FLUID_FAILED) throw std::runtime_error(std::string("cannot load the sound font ") + font);
    const int channel = drums ? 9 : 0;
    if (fluid_synth_program_select(synth.get(), channel, loaded, drums ? 128 : 0, program) == FLUID_FAILED)
        throw std::runtime_error("the sound font has no program " + std::to_string(program));
    fluid_synth_set_interp_method(synth.get(), -1, FLUID_INTERP_HIGHEST);

    struct Event {
        size_t at;
        int order, first, second;  // order 0: note off, 1: the swell of a long note, 2: note on
    };
    std::vector<Event> events;
    for (auto& note : notes) {
        const int pitch = int(note.pitch + 0.5);
        const auto at = [](double time) { return size_t(std::max(0.0, time) * rate); };
        events.push_back({at(note.start), 2, pitch, std::clamp(int(note.velocity * 127 + 0.5), 1, 127)});
        events.push_back({at(note.end), 0, pitch, 0});
        if (sings) {
            events.push_back({at(note.start), 1, 1, 0});
            for (double late = 0.3; note.start + late < note.end && late < 0.9; late += 0.05)
                events.push_back({at(note.start + late), 1, 1, int((late - 0.25) * 75)});
        }
    }
    std::ranges::sort(events, {}, [](const Event& event) { return std::pair(event.at, event.order); });

    Sound sound(seconds);
    size_t done = 0;
    const auto play = [&](size_t until) {
        until = std::min(until, sound.Size());
        if (until > done)
            fluid_synth_write_float(synth.get(), int(until - done), sound.left.data(), int(done), 1, sound.right.data(),
                                    int(done), 1);
        done = std::max(done, until);
    };
    for (auto& [at, order, first, second] : events) {
        play(at);
        if (order == 0) fluid_synth_noteoff(synth.get(), channel, first);
        if (order == 1) fluid_synth_cc(synth.get(), channel, first, second);
        if (order == 2) fluid_synth_noteon(synth.get(), channel, first, second);
    }
    play(sound.Size());
    return sound;
}

}
