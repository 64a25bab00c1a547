/*
 * Renders notes with FluidSynth and a General MIDI sound font. Each call creates its own player,
 * turns the notes into a list of events and sorts them by time. It then alternates between
 * rendering audio up to the next event and sending that event, and finally narrows the stereo
 * image. Players share nothing but the mutex that guards their setup and removal.
 */
#include "voices.h"

#include <fluidsynth.h>

#include <algorithm>
#include <memory>
#include <mutex>
#include <stdexcept>

namespace velmorine::content {

namespace {

constexpr auto soundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

// A FluidSynth instance. Instances can play on parallel threads, but must be created and destroyed one at a time.
class FluidSynthPlayer {
public:
    // FluidSynth treats channel 9, counted from 0, as the percussion channel.
    FluidSynthPlayer(int program, bool isDrumKit) : channel(isDrumKit ? 9 : 0) {
        const std::lock_guard lock(mutex);
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);  // hides warnings
        settings_.reset(new_fluid_settings());
        fluid_settings_setnum(settings_.get(), "synth.sample-rate", sampleRate);
        fluid_settings_setnum(settings_.get(), "synth.gain", 0.5);
        fluid_settings_setint(settings_.get(), "synth.reverb.active", 0);
        fluid_settings_setint(settings_.get(), "synth.chorus.active", 0);
        // Loads the samples of selected programs only, instead of the whole sound font.
        fluid_settings_setint(settings_.get(), "synth.dynamic-sample-loading", 1);
        synth_.reset(new_fluid_synth(settings_.get()));
        const int soundFontId = synth_ ? fluid_synth_sfload(*this, soundFont, 0) : FLUID_FAILED;
        if (soundFontId == FLUID_FAILED)
            throw std::runtime_error(std::string("can't load the sound font ") + soundFont);
        // Bank 128 holds the drum kits of a sound font, bank 0 the General MIDI instruments.
        if (fluid_synth_program_select(*this, channel, soundFontId, isDrumKit ? 128 : 0, program) == FLUID_FAILED)
            throw std::runtime_error("the sound font has no program " + std::to_string(program));
    }
    ~FluidSynthPlayer() {
        // The members are reset here, while the lock is held, because their own destructors run
        // only after it is released. The synth goes first since it uses the settings.
        const std::lock_guard lock(mutex);
        synth_.reset();
        settings_.reset();
    }
    operator fluid_synth_t*() const { return synth_.get(); }

    const int channel;

private:
    struct Deleter {
        void operator()(fluid_settings_t* settings) const { delete_fluid_settings(settings); }
        void operator()(fluid_synth_t* synth) const { delete_fluid_synth(synth); }
    };
    static inline std::mutex mutex;
    std::unique_ptr<fluid_settings_t, Deleter> settings_;
    std::unique_ptr<fluid_synth_t, Deleter> synth_;
};

}

Sound RenderSampledNotes(int program, bool isDrumKit, bool isMelody, const std::vector<Note>& notes, double seconds) {
    const FluidSynthPlayer player(program, isDrumKit);
    constexpr int choir = 52;
    if (program == choir && !isDrumKit && isMelody) {  // skips the slow attack, which would delay a melody
        fluid_synth_set_gen(player, player.channel, GEN_STARTADDROFS, 10000);
        fluid_synth_set_gen(player, player.channel, GEN_VOLENVATTACK, 6000);  // a short fade-in of 0.03 s
    }
    // Programs count from 0: 40 to 43 are solo strings, 56 to 79 brass, reeds and pipes, and 80 to
    // 87 synth leads.
    const bool isBowedOrBlown = (program >= 40 && program < 44) || (program >= 56 && program < 88);

    // Note-offs go first so that a repeated pitch isn't silenced by the end of the note before it,
    // and controllers precede note-ons so that a new note starts without leftover vibrato.
    enum EventType { NoteOff, Controller, NoteOn };  // in the order in which simultaneous events are sent
    constexpr int vibrato = 1;                       // MIDI controller number
    struct Event {
        size_t sample;
        EventType type;
        int number, value;
    };
    std::vector<Event> events;
    for (auto& note : notes) {
        const int pitch = int(note.pitch + 0.5);
        // Times before 0 are moved to 0, as a negative number can't be converted to `size_t`.
        const auto sampleAt = [](double time) { return size_t(std::max(0.0, time) * sampleRate); };
        // The minimum is 1 because MIDI treats a note-on with velocity 0 as a note-off. A velocity
        // of 0.7 becomes 89.
        events.push_back({sampleAt(note.start), NoteOn, pitch, std::clamp(int(note.velocity * 127 + 0.5), 1, 127)});
        events.push_back({sampleAt(note.end), NoteOff, pitch, 0});
        if (isMelody && isBowedOrBlown) {
            events.push_back({sampleAt(note.start), Controller, vibrato, 0});
            // Vibrato sets in after 0.3 s and deepens in steps: the controller is 3 at 0.3 s and
            // 26 at 0.6 s. Notes of 0.3 s or less get none.
            for (double delay = 0.3; note.start + delay < note.end && delay < 0.9; delay += 0.05)
                events.push_back({sampleAt(note.start + delay), Controller, vibrato, int((delay - 0.25) * 75)});
        }
    }
    std::ranges::sort(events, {}, [](const Event& event) { return std::pair(event.sample, event.type); });

    Sound sound(seconds);
    size_t renderedSamples = 0;
    const auto renderUntil = [&](size_t end) {
        // Events beyond the end of the sound must not make the synth write past the buffers.
        end = std::min(end, sound.Size());
        // Skips silence instead of rendering it, in multiples of FluidSynth's block size (64 samples).
        if (end > renderedSamples && fluid_synth_get_active_voice_count(player) == 0)
            renderedSamples += (end - renderedSamples) / 64 * 64;
        // After a skip, fewer than 64 samples are left: of 1000 silent ones, 960 are skipped and
        // stay at zero, and 40 are rendered.
        if (end > renderedSamples)
            fluid_synth_write_float(player, int(end - renderedSamples), sound.left.data(), int(renderedSamples), 1,
                                    sound.right.data(), int(renderedSamples), 1);
        renderedSamples = std::max(renderedSamples, end);
    };
    for (auto& [sample, type, number, value] : events) {
        // The audio before an event has to be rendered first, since the event changes whatever is
        // rendered after it.
        renderUntil(sample);
        if (type == NoteOff) fluid_synth_noteoff(player, player.channel, number);
        if (type == Controller) fluid_synth_cc(player, player.channel, number, value);
        if (type == NoteOn) fluid_synth_noteon(player, player.channel, number, value);
    }
    renderUntil(sound.Size());
    // Halves the stereo width.
    for (size_t i = 0; i < sound.Size(); i++) {
        // With 1 on the left and 0 on the right, `mono` is 0.5 and the result is 0.75 and 0.25.
        const float mono = (sound.left[i] + sound.right[i]) / 2;
        sound.left[i] = (sound.left[i] + mono) / 2, sound.right[i] = (sound.right[i] + mono) / 2;
    }
    return sound;
}

}
