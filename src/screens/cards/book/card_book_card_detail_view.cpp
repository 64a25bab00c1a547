/*
 * Shows one card in detail with its names, currency counts and a tab for each benefit. SetData
 * fills everything, while RefreshItemValue and RefreshList update their parts alone, for example
 * after an unlock. RefreshList also stores the type of each visible tab in benefitTypes_, and
 * OnPlay uses it to turn a tap into a voice, photo or movie event.
 */
#include "screens/cards/book/card_book_card_detail_view.h"

#include "engine_ext/remote/www_managed.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"

namespace velmorine {

void CardBookBenefitTabView::SetTabView(const Param& param) {
    const auto& imageUrl = param.benefitImagePath.Url();
    if (shownImageUrl_ != imageUrl || !benefitImage->texture)  // loading the same image again would make it flicker
        WWWManaged::SetCdnTexture(benefitImage, param.benefitImagePath);
    shownImageUrl_ = imageUrl;
    benefitName->text = param.benefitName;
    constexpr int playingIconIndex = 3;
    // Sprites follow the order of BenefitType counted from VOICE, so VOICE gives 0. Index 3 is
    // taken by the playing icon, so no type may map to it.
    const int typeIconIndex = int(param.type) - int(BenefitType::VOICE);
    icon->SetSprite(iconSprites->GetSprite(param.isPlay ? playingIconIndex : typeIconIndex));
    playingIndicator->SetActive(param.isPlay), newIcon->SetActive(param.isNew);
    coverObj->SetActive(!param.isUnlock), release->text = param.releaseText;
    // The detail button disappears only when the benefit is both unlocked and released. If it is
    // locked but released, the button is shown and usable; if it isn't released, it is shown but
    // unusable.
    btnDetail->object().SetActive(!param.isUnlock || !param.isRelease);
    btnDetail->SetUsable(param.isRelease), btnPlay->SetUsable(param.isRelease), playMark->SetActive(param.isRelease);
}

void CardBookCardDetailView::SetData(const Param& param) {
    // Returns to the photo first, so that a movie frame of the previous card doesn't stay on
    // screen. The first frame of the new movie switches the view again.
    cardLarge->ChangePhotoView();
    cardLarge->Refresh(param.cardLargeInfo);
    nameReading->text = param.nameReading, name->text = param.name;
    cardName->SetText(param.cardName);
    RefreshItemValue();
    RefreshList(param.tabDatas);
    moviePlayer->Play(param.cardLargeInfo.largeMovieURL,
                      [this](auto frame) { cardLarge->ChangeMovieView(std::move(frame)); });
}

void CardBookCardDetailView::RefreshItemValue() {
    const auto showCount = [](host::Text& label, int count) {
        label.text = StringExtension::ToCommaSeparatedStringI(count, 3);
    };
    showCount(*rubyText, UserControl::QX47_Ruby()), showCount(*sapphireText, UserControl::QX47_Sapphire());
    showCount(*emeraldText, UserControl::QX47_Emerald());
}

void CardBookCardDetailView::RefreshList(const TabParams& tabDatas) {
    // Entry i must belong to tab i. With five tabs and three entries, the last two tabs are hidden
    // and three types are stored; entries beyond the number of tabs are ignored.
    benefitTypes_.clear();
    for (size_t i = 0; i < tabs.size(); ++i) {
        tabs[i]->object().SetActive(i < tabDatas.size());
        if (i < tabDatas.size()) tabs[i]->SetTabView(tabDatas[i]), benefitTypes_.push_back(tabDatas[i].type);
    }
}

void CardBookCardDetailView::OnPlay(CardBookBenefitTabView& tab) {
    // A negative tag becomes a very large number here, so the check below rejects it too.
    const auto tabIndex = size_t(tab.object().tag);
    if (tabIndex >= benefitTypes_.size()) return;
    switch (benefitTypes_[tabIndex]) {
        case BenefitType::VOICE: return RaiseEvent(EventType::BenefitVoice, tab);
        case BenefitType::PHOTO: return RaiseEvent(EventType::BenefitPhoto, tab);
        case BenefitType::MOVIE: return RaiseEvent(EventType::BenefitMovie, tab);
    }
}

}
