#include "screens/store/reveal/card_get_popup.h"

#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/widgets/ui_extension.h"
#include "foundation/math/random.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "shared_ui/share.h"
#include "shell/services/sound_control.h"

namespace velmorine {

void CardGetPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    auto& param = GetParam<Param>();
    currentIndex = 0, maxCount = int(param.unitParams.size());
    touch->text = param.touchCardText, btnSkip->SetText(param.skipText);
    btnInfo->SetText(param.btnInfoText), btnEquip->SetText(param.btnEquipText), btnEquip->SetUsable(true);
    specialCard->Inactive(), specialS->SetActive(false), specialR->SetActive(false);
    for (int i = 0; i < shuffleCount; ++i)
        for (size_t remainingCount = param.unitParams.size(); remainingCount > 1; --remainingCount)
            std::swap(param.unitParams[remainingCount - 1],
                      param.unitParams[size_t(SystemExtension::RandomRange(0, int(remainingCount)))]);
    HideAll();
    packType = PackType::Sheet;
    if (param.itemSpriteIndex >= 0) {
        const bool isPremium =
            param.itemType == ItemCategory::CardPackPremium || param.itemType == ItemCategory::CardPackRuby;
        packType = isPremium ? PackType::Premium : PackType::Normal;
    }
    background->SetSprite(backgroundSprites->GetSprite(packType));
    if (param.isGacha) flash->Play("fade");
    if (packType == PackType::Sheet) OnNext(false);
    else OpenPack();
}

void CardGetPopup::OpenPack() {
    const auto& param = GetParam<Param>();
    CardGrade bestGrade{};
    for (auto& cardParam : param.unitParams) bestGrade = std::max(bestGrade, cardParam.gradePrev);
    const bool isPremium = packType == PackType::Premium;
    const auto openingSound = isPremium ? PopupSoundType::OpenPremiumCard : PopupSoundType::OpenNormalCard;
    CurrentPack()->Open(
        [this](bool isPlaySound) {
            flash->Play("fade");
            OnNext(isPlaySound);
        },
        param.itemSpriteIndex, param.touchPackText, bestGrade, [openingSound] { PlaySound(openingSound); });
}

OpenCardPackView* CardGetPopup::CurrentPack() const {
    return packType == PackType::Normal ? &*packNormal : packType == PackType::Premium ? &*packPremium : nullptr;
}

void CardGetPopup::HideAll() {
    Share::HideButton();
    packNormal->Close(), packPremium->Close();
    for (AppearCardUnitView* card : buffers) card->object().MoveTo(*bufferBase), card->Hide();
    for (host::Component* component : std::initializer_list<host::Component*>{touch, btnSkip, btnInfo, btnEquip, btnAd})
        UIExtension::Activate(component, false);
    SetBtnOkVisible(false);
}

void CardGetPopup::OnNext(bool isPlaySound) {
    if (isPlaySound) PlaySound(PopupSoundType::Select);
    if (OpenCardPackView* pack = CurrentPack(); pack && pack->IsLoop()) return pack->OnTouch();
    const int maxCardsPerPage = GetParam<Param>().isTutorial ? 12 : 10;
    if (const int cardCount = std::clamp(maxCount - currentIndex, 0, maxCardsPerPage))
        return ShowCardAppearLayout(cardCount - 1);
    Ok();
}

bool CardGetPopup::OnClickOverride(host::SceneObject* clicked) {
    if (clicked == &btnOk->object()) OnNext(false);  // without a sound, because the click has already played one
    return false;
}

void CardGetPopup::OnClose() {
    Share::HideButton();
    if (!GetParam<Param>().isGacha) return;
    BgmPlayer::StopAll();
    BgmPlayer::PlaySaveBgm(SoundFx::BGM_VOLUME);
}

std::vector<AppearCardUnitView*> CardGetPopup::CurrentCards() const {
    std::vector<AppearCardUnitView*> cards;
    const size_t cardCount = selectedLayout ? std::min(selectedLayout->rectTransforms.size(), buffers.size()) : 0;
    for (size_t i = 0; i < cardCount; ++i)
        if (selectedLayout->rectTransforms[i] && buffers[i]) cards.push_back(buffers[i]);
    return cards;
}

void CardGetPopup::ShowCardAppearLayout(int layoutIndex) {
    HideAll();
    UIExtension::Activate(btnSkip, true);
    selectedLayout = layouts[size_t(layoutIndex)];
    isInfo = false;
    const auto& cardParams = GetParam<Param>().unitParams;
    for (size_t i = 0; i < selectedLayout->rectTransforms.size() && i < buffers.size(); ++i) {
        host::SceneObject* slot = selectedLayout->rectTransforms[i];
        AppearCardUnitView* card = buffers[i];
        if (!slot || !card || currentIndex == maxCount) continue;
        card->object().MoveTo(*slot);
        card->object().box.pos = {}, card->object().box.scale = {1, 1};
        card->Inactive();
        card->Ready(cardParams[size_t(currentIndex++)],
                    [this](PopupSoundType sound, AppearCardUnitView& touchedCard) { OnTouched(sound, touchedCard); });
    }
    pageRoutine_ = Start(OnTask());
}

host::Routine CardGetPopup::OnTask() {
    const auto isVisible = [this] { return selectedLayout->object().visible; };  // false during S and R animations
    co_await host::RealSeconds(0.2);
    for (AppearCardUnitView* card : CurrentCards()) {
        co_await host::Seconds(selectedLayout->interval);
        co_await host::Until(isVisible);
        PlaySound(PopupSoundType::ReceiveCard);
        card->Appear();
    }
    co_await host::Until(isVisible);
    touch->object().box.pos.y = selectedLayout->touchY;
    UIExtension::Activate(touch, true);
    while (!std::ranges::all_of(CurrentCards(), &AppearCardUnitView::IsCompleted)) co_await host::NextFrame();
    CompleteLayout();
}

void CardGetPopup::OnTouched(PopupSoundType sound, AppearCardUnitView& card) {
    PlaySound(sound);
    if (sound == PopupSoundType::CardTurnS) Start(OnSpecialTask(&card, specialAnimS, specialS));
    if (sound == PopupSoundType::CardTurnR) Start(OnSpecialTask(&card, specialAnimR, specialR));
}

host::Routine CardGetPopup::OnSpecialTask(Ref<AppearCardUnitView> card, Ref<host::Clips> anim,
                                          Ref<host::SceneObject> specialScene) {
    const bool wasHintVisible = touch->object().isSelfActive();
    touchedSpecialCard_ = card;
    selectedLayout->object().visible = false;
    UIExtension::Activate(btnSkip, false), UIExtension::Activate(touch, false);
    specialScene->SetActive(true);
    anim->Play("show");
    co_await host::NextFrame();
    while (anim->isPlaying()) co_await host::NextFrame();
    specialCard->Inactive(), specialScene->SetActive(false);
    selectedLayout->object().visible = true;
    UIExtension::Activate(btnSkip, true), UIExtension::Activate(touch, wasHintVisible);
    flash->Play("fade");
    card->Complete();
}

void CardGetPopup::OnEvent() {
    if (!touchedSpecialCard_) return;
    specialCard->Active();
    specialCard->Refresh(touchedSpecialCard_->param().cardParam);
}

void CardGetPopup::OnSkip() {
    if (!GetParam<Param>().voiceURI) PlaySound(PopupSoundType::Select);
    if (pageRoutine_) pageRoutine_->Stop();
    if (GetParam<Param>().hasMorePacks) {
        if (GetParam<Param>().voiceURI) OnVoice();
        GetResult<Result>().skipsAllPacks = true;
        return Ok();
    }
    for (AppearCardUnitView* card : CurrentCards()) card->Skip();
    CompleteLayout();
}

void CardGetPopup::CompleteLayout() {
    // value of LobbyScene::StateType::Message, the lobby's usual state while the inbox is open
    constexpr int inboxSceneState = 10;
    const auto& param = GetParam<Param>();
    const bool isLast = currentIndex >= maxCount;
    if (param.voiceURI) OnVoice();
    UIExtension::Activate(touch, false), UIExtension::Activate(btnSkip, false);
    SetBtnOkString(isLast ? param.btnOkText : param.btnNextText);
    if (isLast && param.isAutoEquip) DoEvent(EventType::Equip);
    const Scene* scene = SceneControl::SceneInstance();
    if (!scene || scene->State() != inboxSceneState) Share::ActiveButton(this, Share::SCREEN_TYPE::GACHA_RESULT);
}

void CardGetPopup::OnBack() {
    if (!IsOpened() || IsClosing()) return;
    if (btnSkip->object().isSelfActive()) return OnSkip();
    if (BtnOkVisible()) return OnNext(true);
    if (OpenCardPackView* pack = CurrentPack()) pack->OnTouch();
}

void CardGetPopup::OnInfo() {
    PlaySound(PopupSoundType::Small);
    isInfo = !isInfo;
    for (AppearCardUnitView* card : CurrentCards()) card->SetInfoVisible(isInfo);
}

void CardGetPopup::OnEquip() {
    PlaySound(PopupSoundType::Equip);
    DoEvent(EventType::Equip);
    btnEquip->SetUsable(false);
}

void CardGetPopup::OnClickedAD() { PlaySound(PopupSoundType::Select); }

static host::Routine VoiceEndMonitoring(int voiceHandle) {
    const BgmPlayer::VolumeReduction musicVolumeReduction(SoundFx::BGM_LOW_VOLUME);
    while (SoundFx::GetStatus(voiceHandle) == MinaAudio::MINA_STATE_PLAYING) co_await host::NextFrame();
}

void CardGetPopup::OnVoice() {
    CoroutineTaskManager::AddTask(VoiceEndMonitoring(SoundControl::PlayVoice(GetParam<Param>().voiceURI)));
}

}
