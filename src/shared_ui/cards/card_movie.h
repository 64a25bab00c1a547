#pragma once
#include "host/object/scene_object.h"
#include "host/video/video.h"

namespace velmorine {

// Plays the movie of a card, again and again, once it has arrived. It stands beside its player.
class CardMovie : public host::Component {
public:
    using OnReady = std::function<void(const std::shared_ptr<host::Texture>& picture)>;
    void Play(const std::string& label, OnReady ready);  // in place of the one before; no label: none
    void Disabled() override { object().Get<host::Video>()->Stop(); }

    static constexpr float patience = 5;  // seconds; later it would only startle
    static void Fields(auto& f) { Component::Fields(f); }

private:
    host::Routine LoadVideo(std::string label, OnReady ready);
    Ref<host::Job> load_;
};

}
