/*
 * Handles what the player does with the benefits of the selected card: unlocking, viewing a photo,
 * hearing a voice line, watching a movie. Each handler looks up its benefit by index first and
 * does nothing if there is none. Unlocking changes the local data only after the server has
 * agreed, then refreshes the views. Viewing a benefit clears its new mark through MarkAsSeen. The
 * voice line lowers the music while it plays, and the movie pauses it until StopMovie.
 */
#include "engine_ext/coroutine_task_manager.h"
#include "host/task/waits.h"
#include "masterdata/download/movie_loader.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/benefit_confirm_popup.h"
#include "screens/cards/book/card_book_scene.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/inventory/full_length_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/services/sound_control.h"
#include "shell/text_format.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

// Deducts the price from the local copy of the balance. The server has already charged it.
void DeductPrice(ItemCategory currency, int price) {
    using enum ItemCategory;
    // Paid and free units of a currency are deducted through the same call, so the price is not
    // split here.
    switch (currency) {
        case PaidDiamond:
        case FreeDiamond: UserControl::DecreaseDiamond(price); break;
        case PaidRhythmPoint:
        case FreeRhythmPoint: UserControl::DecreaseRhythmPoint(price); break;
        case PaidHeadphone:
        case FreeHeadphone: UserControl::DecreaseHeadphone(price); break;
        case PaidRuby:
        case FreeRuby: UserControl::DecreaseRuby(price); break;
        case QX47_Ruby: UserControl::DecreaseQX47Ruby(price); break;
        case QX47_Sapphire: UserControl::DecreaseQX47Sapphire(price); break;
        case QX47_Emerald: UserControl::DecreaseQX47Emerald(price); break;
        default: break;
    }
}

void ShowUnlockError(int responseCode) {
    constexpr int noticeTitleTextId = 30900001, gradeTooLowTextId = 7101;
    constexpr int alreadyUnlockedTextId = 40001200, cardNotOwnedTextId = 40001201, friendshipTooLowTextId = 40001202;
    const auto showMessage = [](int messageTextId) {
        MessagePopup::Param param;
        param.title = LocaleControl::GetString(noticeTitleTextId),
        param.message = LocaleControl::GetString(messageTextId);
        param.btnOkText = LocaleControl::GetString(CardTextIds::ok);
        Popup::Open("Popup_Exception_1Btn", param);
    };
    // Each known refusal gets its own message or shortage popup. Other codes show nothing here.
    switch (responseCode) {
        case ResponseCode::ALREADY_RELEASED_BENEFIT: return showMessage(alreadyUnlockedTextId);
        case ResponseCode::NOT_HAVE_CARD_BENEFIT: return showMessage(cardNotOwnedTextId);
        case ResponseCode::NOT_ENOUGH_GRADE_BENEFIT: CommonPopup{"Popup_Exception_1Btn", gradeTooLowTextId}(); return;
        case ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT: return showMessage(friendshipTooLowTextId);
        case ResponseCode::NOT_ENOUGH_DIAMOND: ViewControl::OpenShortageDiamondPopup(); return;
        case ResponseCode::NOT_ENOUGH_RUBY: ViewControl::OpenShortageRubyPopup(); return;
        case ResponseCode::NOT_ENOUGH_QX47_RUBY: ViewControl::OpenShortageQX47RubyPopup(); return;
        case ResponseCode::NOT_ENOUGH_QX47_SAPPHIRE: ViewControl::OpenShortageSapphirePopup(); return;
        case ResponseCode::NOT_ENOUGH_QX47_EMERALD: ViewControl::OpenShortageEmeraldPopup(); return;
        default: return;
    }
}

// Shows the energy and score bonus that the benefit adds to its card, if any.
void ShowCardBonus(const Benefit& benefit) {
    constexpr int bonusTextId = 7105;
    const int64_t energy = benefit.data.extEnergy, score = benefit.data.extScore;
    // A negative or zero bonus counts as none. With energy 20 and score 0, the text has the
    // benefit's name line and the energy line only.
    if (energy <= 0 && score <= 0) return;
    const auto formatLine = [](int lineIndex, FormatValue value) {
        return FormatText(LocaleControl::GetString(bonusTextId, LocaleType::Message, lineIndex), {std::move(value)});
    };
    MessagePopup::Param param;
    param.SetTexts(bonusTextId);
    // Any messages from SetTexts are dropped, because the text is put together line by line below.
    param.messages.clear();
    param.message = formatLine(0, benefit.ButtonText());
    if (energy > 0) param.message += "\n" + formatLine(1, energy);
    if (score > 0) param.message += "\n" + formatLine(2, score);
    Popup::Open("Popup_Notice_1Btn", param);
}

}

// Returns null without a selected card or for an index outside its benefits, so callers must check
// the result.
Benefit* CardBookScene::FindBenefit(int benefitIndex) const {
    if (!selectBenefitCard || benefitIndex < 0 || benefitIndex >= std::ssize(selectBenefitCard->benefitDatas))
        return nullptr;
    return selectBenefitCard->benefitDatas[size_t(benefitIndex)];
}

void CardBookScene::MarkAsSeen(const Benefit& benefit) {
    // Leaves early for a benefit already seen, which spares a refresh of the list.
    if (!benefit.isNew) return;
    BenefitDataWrapper::RemoveNewList(benefit.Code());
    RefreshCardDetailViewList();
}

// Asks for confirmation, unlocks on the server, then brings the local state in line. Cancelling or
// a refusal leaves the balance and the list unchanged.
host::Routine CardBookScene::OnBenefitDetail(int benefitIndex) {
    const Benefit* benefit = FindBenefit(benefitIndex);
    if (!benefit) co_return;
    PlaySound(PopupSoundType::Select);
    BenefitConfirmPopup::Param param;
    param.iconPath = benefit->GetIconDownloadPath(), param.price = benefit->data.price;
    if (!(co_await Show<BenefitConfirmPopup>(param, BenefitConfirmPopup::confirmUnlockTextId)).isOk) co_return;
    int responseCode = 0;
    {
        // The scope ends the indicator before an error or bonus popup can open.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await CardBookControl::Unlock(benefit->Code());
    }
    if (responseCode != ResponseCode::OK) co_return ShowUnlockError(responseCode);
    // The new mark and the balance are updated before the refreshes below, so that the views show
    // the new values.
    BenefitDataWrapper::AddNewList(benefit->Code());
    DeductPrice(benefit->ItemCategory(), benefit->data.price);
    RefreshCardDetailViewList();
    ShowCardBonus(*benefit);
    view().CardBookCardDetailView().RefreshItemValue();
}

host::Routine CardBookScene::OnPhoto(int benefitIndex) {
    const Benefit* benefit = FindBenefit(benefitIndex);
    if (!benefit) co_return;
    PlaySound(PopupSoundType::Select);
    FullLengthPopup::Param param;
    param.btnOkIsImage = true, param.image = benefit->PhotoImageURL();
    // The photo counts as seen only after its popup has closed.
    co_await Show<FullLengthPopup>(param);
    MarkAsSeen(*benefit);
}

// Plays a voice line with the music turned down. Does nothing if a voice line is already playing.
host::Routine CardBookScene::OnVoice(int benefitIndex) {
    const auto isPlaying = [this] { return SoundFx::GetStatus(playVoiceId) == MinaAudio::MINA_STATE_PLAYING; };
    const Benefit* benefit = FindBenefit(benefitIndex);
    if (isPlaying() || !benefit || !benefit->VoiceURL()) co_return;
    // Lives until the routine ends, so the music stays low for the whole voice line and returns to
    // its volume afterwards.
    const BgmPlayer::VolumeReduction musicVolumeReduction(SoundFx::BGM_LOW_VOLUME);
    playVoiceId = SoundControl::PlayVoice(benefit->VoiceURL());
    // If the sound didn't start, no benefit is marked as playing and the wait below ends at once.
    playingBenefit = isPlaying() ? benefit : nullptr;
    MarkAsSeen(*benefit);
    // Needed even after MarkAsSeen, which refreshes nothing for a benefit that isn't new.
    RefreshCardDetailViewList();
    co_await host::Until([isPlaying] { return !isPlaying(); });
    playingBenefit = nullptr;
    RefreshCardDetailViewList();
}

// Only stops the sound. OnVoice is still waiting for it, notices the end and resets playingBenefit
// and the music volume.
void CardBookScene::StopVoice() {
    if (SoundFx::GetStatus(playVoiceId) == MinaAudio::MINA_STATE_PLAYING) MinaAudio::Stop(playVoiceId);
}

void CardBookScene::OnMovie(int benefitIndex) {
    const Benefit* benefit = FindBenefit(benefitIndex);
    if (!benefit || benefit->MovieURL().empty()) return;
    PlaySound(PopupSoundType::Select);
    // An earlier load is stopped first, so that two movies can't both reach PlayMovie.
    if (movieLoadJob_) movieLoadJob_->Stop();
    movieLoadJob_ = Start(LoadAndPlayMovie(benefit->MovieURL()));
    MarkAsSeen(*benefit);
}

// Takes the label by value, because the routine outlives the caller's string while it waits for
// the download.
host::Routine CardBookScene::LoadAndPlayMovie(std::string movieLabel) {
    // An unknown size counts as 0, which skips the download and its progress display and goes
    // straight to playing.
    const int64_t downloadSize = (co_await MovieLoader::DownloadSize(movieLabel)).value_or(0);
    if (downloadSize > 0) {
        view().ShowDownloadProgress(0, downloadSize);
        co_await MovieLoader::Load(
            movieLabel, [this, downloadSize](float progress) { view().ShowDownloadProgress(progress, downloadSize); });
        view().ShowDownloadProgress(1, downloadSize);
    }
    // The pause is handed to the view as a callback instead of being called here.
    view().PlayMovie(movieLabel, &BgmPlayer::PauseAll);
}

void CardBookScene::OnMovieEnd() {
    PlaySound(PopupSoundType::Select);
    StopMovie();
}

void CardBookScene::StopMovie() {
    // Loading stops before the movie is hidden; otherwise a download that finishes later could
    // still start it.
    if (movieLoadJob_) movieLoadJob_->Stop();
    view().HideMovie();
    BgmPlayer::ResumeAll();
}

// When the app resumes, it restarts the music. If a movie is playing, the music must be paused again.
void CardBookScene::OnAppResume() {
    if (view().IsMoviePlaying()) BgmPlayer::PauseAll();
}

void CardBookScene::OnDetail() {
    if (!selectBenefitCard) return;
    PlaySound(PopupSoundType::Select);
    FullLengthPopup::Open(*selectBenefitCard->data);
}

}
