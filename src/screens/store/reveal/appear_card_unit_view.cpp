#include "screens/store/reveal/appear_card_unit_view.h"

#include "basic/urls_control.h"

namespace velmorine {

void AppearCardUnitView::Ready(const Param& param, TouchCallback onTouched) {
    param_ = param, onTouched_ = std::move(onTouched);
    isJackpot_ = param.grade != param.gradePrev, isCompleted_ = false;
    button->enabled = true, button->SetUsable(false);
    ShowCardBack(param.gradePrev);
    card->Inactive();
    card->Refresh(param.cardParam);
    info->SetActive(false), mark->SetActive(false);
    URLsControl::SetCdnTexture(album, param.albumPath);
    URLsControl::SetCdnTexture(gradeImage, param.cardParam.gradePath);
    themeName->text = param.themeName, artistName->text = param.artistName;
}

void AppearCardUnitView::ShowCardBack(CardGrade grade) {
    back->SetSprite(backSprites->GetSprite(grade));
    back->SetNativeSize();
    aura->color = GradeColor(grade);
    rare->SetActive(grade == CardGrade::S || grade == CardGrade::R);
}

void AppearCardUnitView::Appear() {
    Show(), Active();
    back->object().SetActive(true), aura->object().SetActive(true);
    animationRoutine_ = Start(PlayClip("appear", [this] { button->SetUsable(true); }));
}

host::Routine AppearCardUnitView::PlayClip(std::string clipName, std::function<void()> onEnd) {
    button->SetUsable(false);
    anim->Play(clipName);
    co_await host::NextFrame();
    while (anim->isPlaying()) co_await host::NextFrame();
    onEnd();
}

void AppearCardUnitView::OnTouch() {
    if (isCompleted_) return;
    if (std::exchange(isJackpot_, false)) {
        onTouched_(PopupSoundType::CardJackpot, *this);
        animationRoutine_ = Start(PlayClip("jackpot", [this] { button->SetUsable(true); }));
        return;
    }
    if (param_.grade == CardGrade::R) return onTouched_(PopupSoundType::CardTurnR, *this);
    if (param_.grade == CardGrade::S) return onTouched_(PopupSoundType::CardTurnS, *this);
    onTouched_(PopupSoundType::CardTurnA, *this);
    animationRoutine_ = Start(PlayClip("turn", [this] { Complete(); }));
}

void AppearCardUnitView::OnEvent(const std::string& event) {
    if (event == "jackpot") return ShowCardBack(param_.grade);
    if (event != "turn") return;
    card->Active(), mark->SetActive(param_.isMark);
    back->object().SetActive(false);
}

void AppearCardUnitView::Complete() {
    isCompleted_ = true;
    button->enabled = false;
    back->object().SetActive(false), aura->object().SetActive(false);
    card->Active();
    card->ShowAnimation(param_.grade);
    mark->SetActive(param_.isMark);
}

void AppearCardUnitView::Skip() {
    Show(), Active();
    if (animationRoutine_) animationRoutine_->Stop();
    anim->Play("rest");
    Complete();
}

void AppearCardUnitView::SetInfoVisible(bool visible) {
    info->SetActive(visible);
    card->SetLayout(!visible);
}

}
