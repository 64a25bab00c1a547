/*
 * Lists the demo songs and starts a rehearsal when a difficulty button in a row is pressed.
 * Started binds each row to its song, and Play later reads that song's code. Opening the scene
 * also clears the loading overlays and starts the menu music.
 */
#include "screens/stage/songs_scene.h"

#include "basic/asset_path_control.h"
#include "native/sound/bgm_player.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "state/stage/rehearsal.h"

namespace velmorine {

void DemoSongRow::Play(host::Button& difficulty) {
    // The button's tag is cast directly to Difficult, so the tags in the layout have to be
    // Difficult values.
    Rehearsal::Start(song->code, static_cast<Difficult>(difficulty.object().tag));
}

void DemoSongsView::Started() {
    const auto all = DemoPlay::Songs();
    songs->Show<DemoSongRow>(static_cast<int>(all.size()), [all](DemoSongRow& row, int index) {
        row.song = &all[index];
        row.title->text = all[index].title.Read(), row.mood->text = all[index].mood.Read();
    });
}

void DemoSongsView::OpenOptions() { PresenterFactory::Open(PresenterFactory::Type::GameSetting); }

void DemoSongsScene::OnOpen() {
    LoadingIndicator::Complete();
    Fade::Close();
    const std::string music = AssetPathControl::PATH_FOLDER_BUILTIN_BGM + AssetPathControl::BGM_SELECT_MUSIC;
    // Other music is stopped first, but a track that is already the right one isn't cut off.
    if (!BgmPlayer::IsPlaying(music)) BgmPlayer::StopAll();
    BgmPlayer::Play(music, true, SoundControl::BGM_VOLUME, true, false);
}

void DemoSongsScene::OnBack() { SceneControl::OpenScene(SCENE_TYPE::Title); }

}
