#include "screens/store/reveal/card_pack_presenter.h"

#include "basic/asset_path_control.h"
#include "basic/local_config.h"
#include "basic/urls_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/extra_resources.h"
#include "screens/store/reveal/cards_got_popup.h"
#include "screens/store/reveal/gacha_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/albums.h"

namespace velmorine {
namespace {

WWWFile::DownloadPath AlbumPath(const Card& card) {
    const AlbumInfo* album = AlbumDataWrapper::GetData(card.AlbumCode());
    return album ? album->ImageLargePath() : WWWFile::DownloadPath();
}

// The back of a card from a premium pack may show a lower grade until the player touches it.
AppearCardUnitView::Param MakeUnitParam(const Card& card, bool isPremium) {
    return {.grade = card.Grade(),
            .gradePrev = isPremium ? CardGradeDataWrapper::CheckRare(card.Grade()) : card.Grade(),
            .cardParam = GetCardLargeParam(card, /*isAnimation=*/true),
            .albumPath = AlbumPath(card),
            .themeName = card.ThemeName(),
            .artistName = card.ArtistName(),
            .isMark = CardBookControl::IsFirstGet(&card)};
}

constexpr const char* packPreloadKey = "CardPack";

host::Routine Preload(CardList cards) {
    for (const CardRef& card : cards)
        if (card)
            card->Preload(packPreloadKey, true), PreloadControl::AddDownloadPath(packPreloadKey, AlbumPath(*card));
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await PreloadControl::PreloadTexture(packPreloadKey);
}

// Downloads the music for the opening sequence, because SoundControl::PlayMusic only plays downloaded files.
host::Routine WaitDownloadBGM() {
    const auto musicPath = ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::GOCHA_BGM);
    if (!musicPath) co_return;
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const auto download = URLsControl::LoadFrom_File_or_Location(
        musicPath, WWWFile::OPTION_PROGRESS | WWWFile::OPTION_AUTO_DELETE | WWWFile::OPTION_SAVE_ONLY);
    co_await host::Until([download] { return download->IsDone; });
}

}

CardGetPopup::Param MakeCardGetParam(const ProvideControl::CardRaw& pack, const ProvidePresenter::Info& info) {
    constexpr int openPackTextId = 6051;
    const auto getText = [](LocaleType type, int index) {
        return LocaleControl::GetString(openPackTextId, type, index);
    };
    CardGetPopup::Param param;
    param.btnOkText = getText(LocaleType::Button, 0), param.btnNextText = getText(LocaleType::Button, 1);
    param.btnInfoText = getText(LocaleType::Button, 2), param.btnEquipText = getText(LocaleType::Button, 3);
    param.skipText = getText(LocaleType::Button, 4);
    param.touchPackText = getText(LocaleType::Message, 0), param.touchCardText = getText(LocaleType::Message, 1);
    param.itemType = pack.ItemType, param.itemSpriteIndex = pack.PackSpriteIndex;
    param.recycle = false;  // reusing the popup after an interrupted animation could leave it in the wrong state
    param.isAutoEquip = info.isAutoEquip, param.isTutorial = info.isTutorial;
    for (const CardRef& card : pack.Cards)
        if (card) param.unitParams.push_back(MakeUnitParam(*card, pack.ItemType == ItemCategory::CardPackPremium));
    return param;
}

static host::Routine ShowWithOpeningSequence(CardGetPopup::Param param) {
    co_await WaitDownloadBGM();
    Answer<bool> isFinished;
    param.callback = [setFinished = isFinished.MakeCallback()] { setFinished(true); };
    Popup::Open(GachaPopup::layout, std::move(param), {}, [](Popup&) {
        if (LocalConfig::ENABLE_STREAMING_MODE) AssetPathControl::EmptySoundDirectory();
    });
    co_await isFinished;
}

// Shows the cards without the opening sequence. Returns true if the player skips all remaining packs.
static host::Async<bool> ShowWithoutOpeningSequence(CardGetPopup::Param param) {
    Answer<bool> isSkipped;
    Popup::OpenByScene(CardGetPopup::layout, std::move(param),
                       [setSkipped = isSkipped.MakeCallback()](Popup* popup, const Popup::Result&) {
                           setSkipped(popup && popup->GetResult<CardGetPopup::Result>().skipsAllPacks);
                       });
    co_return co_await isSkipped;
}

host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voicePath) {
    for (bool isSkipped = false; !packs.empty() && !isSkipped;) {
        co_await Preload(packs.front().Cards);
        auto param = MakeCardGetParam(packs.front(), info);
        if (info.isTutorial || info.isPurchase) {
            co_await ShowWithOpeningSequence(std::move(param));
        } else {
            param.voiceURI = std::exchange(voicePath, {}), param.hasMorePacks = packs.size() > 1;
            isSkipped = co_await ShowWithoutOpeningSequence(std::move(param));
        }
        PreloadControl::Forget(packPreloadKey);  // the textures are large, and each pack is shown only once
        if (!isSkipped) packs.pop_front();
    }
    if (!packs.empty()) co_await Show<CardsGotPopup>(CardsGotPopup::MakeParam(packs), CardsGotPopup::textId);
}

}
