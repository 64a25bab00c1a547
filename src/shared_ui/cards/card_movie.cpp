#include "shared_ui/cards/card_movie.h"

#include "masterdata/download/labelled_content.h"

namespace velmorine {

void CardMovie::Play(const std::string& label, OnReady onReady) {
    if (loadJob_) loadJob_->Stop();
    object().Get<host::Video>()->Stop();
    if (!label.empty()) loadJob_ = Start(LoadAndPlay(label, std::move(onReady)));
}

host::Routine CardMovie::LoadAndPlay(std::string label, OnReady onReady) {
    const double startTime = host::Clock::realTime;
    const std::string videoPath = co_await LabelledContent::Load(label);
    if (videoPath.empty() || host::Clock::realTime - startTime > loadTimeout) co_return;
    auto& video = *object().Get<host::Video>();
    video.file = videoPath, video.loop = true;
    video.onStarted = [&video, onReady = std::move(onReady)] { onReady(video.texture()); };
    video.Play();
}

}
