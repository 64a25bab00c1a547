/*
 * Supplies three built-in songs and turns the current selection into a PlaySetup. Setup() finds
 * the song by its selected code, builds its file paths and adds the attribute from the song table.
 * It also makes sure that the selected unit has cards before it collects them.
 */
#include "screens/stage/demo_play.h"

#include "basic/locale_control.h"
#include "foundation/folders.h"
#include "play/loading/game_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/songs.h"

namespace velmorine {

std::span<const DemoPlay::Song> DemoPlay::Songs() {
    static constexpr Song songs[] = {
        {1,
         "neon_tide",
         {"네온 타이드", "ネオンタイド", "Neon Tide"},
         {"창문을 내리고 달리는 항구의 밤", "窓を開けて走る、港の夜", "A night drive along the harbour"}},
        {2,
         "paper_lanterns",
         {"종이 등불", "ペーパーランタン", "Paper Lanterns"},
         {"여름의 마지막 따뜻한 저녁", "夏の最後のあたたかい夕べ", "The last warm evening of summer"}},
        {3,
         "first_light",
         {"첫 빛이 들 때까지", "夜明けの光まで", "Until First Light"},
         {"어둠 속에서 한 약속", "暗闇の中で交わした約束", "A promise made in the dark"}},
    };
    return songs;
}

std::string DemoPlay::Song::Text::Read() const {
    const Language language = LocaleControl::LanguageBuiltInType();
    // Any language other than Korean and Japanese gets the English text.
    return language == Language::Korean ? korean : language == Language::Japanese ? japanese : english;
}

PlaySetup DemoPlay::Setup() {
    // Keeps its default values if no built-in song has the selected code.
    PlaySong song;
    for (auto& each : Songs()) {
        if (each.code != GameControl::SelectedMusicCode) continue;
        static constexpr const char* lanes[] = {"4", "7", "13"};
        const std::string file = Folders::assets + "songs/" + each.file;
        // Clamped so that the index always fits `lanes`. For code 2 and index 1, the chart is
        // songs/paper_lanterns_7.seq and the sound songs/paper_lanterns.a.bytes, both under
        // Folders::assets.
        const int difficulty = std::clamp(static_cast<int>(Difficult(GameControl::SelectedDifficult)), 0, 2);
        song = {.code = each.code,
                .title = each.title.Read(),
                .chart = file + "_" + lanes[difficulty] + ".seq",
                .sound = file + ".a.bytes",
                .ThreeStarMaxMiss = 2,
                .TwoStarMaxMiss = 10,
                .OneStarMaxMiss = 25};
    }
    // A song without a row in the table keeps the default attribute.
    if (const velmorine::Song* row = MusicDataWrapper::GetData(song.code)) song.attribute = row->data.attribute;
    using Inventory = InventoryControl;
    if (!Inventory::isEquipUnitCards()) {  // nobody shall sing alone
        Inventory::AutoEquip(Inventory::SelectedUnitCode(), -1);
        Inventory::SetCardList(Inventory::SelectedUnitCode());
    }
    PlaySetup setup = GameControl::Setup(song, true, false);
    // Read after the automatic equipping above, so that newly placed cards are included.
    setup.cards = Inventory::PlayCards(song.code);
    return setup;
}

}
