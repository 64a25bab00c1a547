/*
 * Sets up the play screen for one song and takes it down again. Load builds the music and the
 * session from the loaded data, hands them to the renderer, and ends in LoadVideo. That reaches
 * LoadLastSetup at once, or later when a video has to be prepared first; the isReady_ it sets is
 * what Update waits for. Reset puts the chart back to its start and also serves repeated
 * calibration attempts.
 */
#include "engine_ext/widgets/effect/bezel.h"
#include "foundation/log.h"
#include "host/layout/layout.h"
#include "play/screen/ingame_view.h"
#include "play/screen/play_keys.h"

#include <filesystem>

namespace velmorine {

void IngameView::Load(IngameLoadingDatas datas) {
    // On failure the previous session, if there is one, is left as it is.
    if (!IngameLoadingDatas::IsSucceed(datas)) {
        Log("can't play the song: its audio or its chart is missing");
        return DoEvent(EVENT::SelectMusic);
    }
    // Must come before the assignments below, because it clears both instance_ and datas_.
    Unload();
    instance_ = this;
    datas_ = std::move(datas);
    music_.emplace(std::move(datas_.LoadedAudio));
    session_.emplace(datas_.setup, *datas_.LoadedContext, renderer->Field, *renderer);
    MainPanel.SetActive(!IsMoviePlayer()), movie->object().SetActive(IsMoviePlayer());
    BtnPause->object().SetActive(!Flags().IsSyncMode);
    WaitCollider.SetActive(false);
    ClosePopups();

    renderer->Load(*session_);
    renderer->SetBackground(datas_.LoadedBG, datas_.setup.liveMode == GAMELIVEMODE_TYPE::QV_MODE || Flags().IsSyncMode);
    renderer->SetCutinPictures(datas_.LoadedCutins);
    if (datas_.LoadedCollectEventIcon.texture) renderer->SetCollectEventIcon(datas_.LoadedCollectEventIcon);
    if (datas_.LoadedGemData) renderer->SetupSpecialNoteAnimations(*datas_.LoadedGemData);
    if (Flags().IsSyncMode) AutoSyncRoot->AddChild(host::LoadLayout("play/control/auto_sync"));
    if (Bezel::Instance) Bezel::Instance->CheckBezelImage(false);  // no frame around the play screen
    host::getKeyPosition = [this](host::Key key) { return FindKeyPosition(key); };
    state_ = STATE::Waiting;
    LoadVideo();
}

// Prepares the video, if there is one. A song's background is shown before the video starts, after it ends, and if it
// can't be played.
void IngameView::LoadVideo() {
    const PlaySetup& setup = datas_.setup;
    // If the video file doesn't exist, the song is played without it.
    hasVideo_ = (setup.liveMode == GAMELIVEMODE_TYPE::MOVIE_MODE || IsMoviePlayer()) && !setup.flags.IsSyncMode &&
                std::filesystem::is_regular_file(setup.song.video);
    renderer->SetVideo(nullptr);
    if (!hasVideo_) return LoadLastSetup();
    videoPlayer->file = setup.song.video;
    // Update may not start the chart before the video is prepared, so the last step of loading
    // waits for this callback.
    videoPlayer->onPrepared = [this] {
        movie->texture = videoPlayer->texture();
        LoadLastSetup();
    };
    videoPlayer->onEnded = [this] { renderer->SetVideo(nullptr); };
    videoPlayer->Prepare();
}

void IngameView::LoadLastSetup() {
    Reset();
    isReady_ = true;
}

// Leaves state_ alone: after a finished attempt the screen remains Stopped until GameFireRun is
// called.
void IngameView::Reset() {
    if (!IsLoaded()) return;
    session_->Reset();
    datas_.LoadedSequencer->SetTick(0);
    renderer->Clear(*session_);
    renderer->EndRender(*session_, {.isPlaying = false});  // draws the stage before the chart starts
    // Rebuilt with the same seed for each attempt, after the session has been reset.
    if (AutoPlayError) autoPlayer_.emplace(*session_, *AutoPlayError, datas_.setup.seed);
    lastJudgedCount_ = hitSoundRequestCount_ = 0;
}

void IngameView::ResyncNotes(float calibration) {
    if (IsLoaded()) session_->ResyncNotes(datas_.setup.noteSync, calibration);
}

void IngameView::Unload() {
    // Another IngameView may have taken over instance_ by now, in which case it is kept.
    if (instance_ == this) instance_ = {};
    if (!IsLoaded()) return;
    Stop();
    StopCountdown();
    // This function and the video callbacks capture this, so they are removed before the session
    // goes away.
    host::getKeyPosition = nullptr;
    if (Bezel::Instance) Bezel::Instance->CheckBezelImage(true);
    if (videoPlayer) videoPlayer->onPrepared = videoPlayer->onStarted = videoPlayer->onEnded = nullptr;
    // These were built from the contents of datas_, so they are destroyed before it is emptied.
    autoPlayer_.reset(), session_.reset(), music_.reset();
    datas_ = {};
    isReady_ = IsPaused = false;
}

// Returns the bottom of the key's lane. Empty if the key has no lane, a popup covers the lanes, or the song has ended.
std::optional<host::Vec2> IngameView::FindKeyPosition(host::Key key) const {
    const auto laneKeys = KeysForMode(session_->Mode());
    const auto foundKey = std::ranges::find(laneKeys, key);
    // The comparison relies on the order of STATE, in which Stopped and both ending states come
    // last.
    if (foundKey == laneKeys.end() || IsCoveredByPopup() || state_ >= STATE::Stopped) return std::nullopt;
    const PlayField& field = session_->Field();
    // The stride spreads the keys over the field's lanes: with a stride of 2, the third key, at
    // index 2, belongs to lane 4.
    const auto lane = (foundKey - laneKeys.begin()) * field.LaneLayoutFor(session_->Mode()).stride;
    const Point2f laneBottom = field.Lanes.BottomCenPos[lane];
    return host::Canvas::Get().ToPixels({laneBottom.x, laneBottom.y});
}

}
