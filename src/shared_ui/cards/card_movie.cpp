/*
 * Plays one looping movie at a time, loading it first and handing its picture to the caller once
 * playback starts.
 */
#include "shared_ui/cards/card_movie.h"

#include "masterdata/download/movie_loader.h"

namespace velmorine {

void CardMovie::Play(const std::string& movieLabel, OnReady onReady) {
    // A load still in progress would otherwise finish later and start its movie over the new one.
    if (loadJob_) loadJob_->Stop();
    object().Get<host::Video>()->Stop();
    if (!movieLabel.empty()) loadJob_ = Start(LoadAndPlay(movieLabel, std::move(onReady)));
}

host::Routine CardMovie::LoadAndPlay(std::string movieLabel, OnReady onReady) {
    const double startTime = host::Clock::realTime;
    const std::string videoPath = co_await MovieLoader::Load(movieLabel);
    // The time is checked only after loading ends, so a slow load isn't cut short. In both cases
    // `onReady` is never called.
    if (videoPath.empty() || host::Clock::realTime - startTime > loadTimeout) co_return;
    auto& video = *object().Get<host::Video>();
    video.file = videoPath, video.loop = true;
    video.onStarted = [&video, onReady = std::move(onReady)] { onReady(video.texture()); };
    video.Play();
}

}
