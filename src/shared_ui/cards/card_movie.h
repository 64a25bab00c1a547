#pragma once
#include "host/object/scene_object.h"
#include "host/video/video.h"

namespace velmorine {

// Loads a movie and plays it in a loop. Requires a Video component on the same object.
class CardMovie : public host::Component {
public:
    using OnReady = std::function<void(const std::shared_ptr<host::Texture>& picture)>;
    // Replaces the current movie. An empty label just stops it.
    void Play(const std::string& movieLabel, OnReady onReady);
    void OnDisabled() override { object().Get<host::Video>()->Stop(); }

    static constexpr float loadTimeout = 5;  // seconds; a movie that takes longer to load isn't played
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }

private:
    host::Routine LoadAndPlay(std::string movieLabel, OnReady onReady);
    Ref<host::Job> loadJob_;
};

}
