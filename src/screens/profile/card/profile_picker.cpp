/*
 * Lets the player preview a picture or country and then apply it. BindPicker routes the picker's
 * events to the methods below. Tapping an item just changes `selectedProfileCode_` or
 * `selectedNationCode_` and the preview; ChangePicture, BuyPicture and ChangeNation then act on
 * that code and refresh the name card on success. The picker reports list positions, which
 * `filterChartCodes_` and `listedProfileCodes_` translate into codes, so these lists must match
 * what is on display.
 */
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/shown_nations.h"
#include "screens/profile/card/profile_presenters.h"
#include "screens/profile/card/profile_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "state/profile/profile_control.h"
#include "wire/response_code.h"

#include <algorithm>

// The part of ProfileScene that lets players select a picture and a country.
namespace velmorine {
namespace {

using Picker = ProfileSelectView;
using ButtonState = Picker::ButtonState;

bool IsPurchased(const Profile& profile) { return UserControl::IsPurchasedProfile(profile.Code()); }
bool HasRequiredLevel(const Profile& profile) { return UserControl::Level() >= profile.data.userLevel; }

// Ownership and level are alternatives. With a `userLevel` of 10, an ordinary picture unlocks at
// level 10, but one for sale stays locked at level 50 until it has been bought.
bool IsLocked(const Profile& profile) {
    const bool mustBeOwned = profile.data.onlyReward || profile.data.sell;
    return mustBeOwned ? !IsPurchased(profile) : !HasRequiredLevel(profile);
}

// The order of the checks matters: the picture in use counts as Current even if its lock condition
// holds. A locked picture that has both `sell` and `onlyReward` is Unavailable, as is one for sale
// whose level the player hasn't reached.
ButtonState GetButtonState(const Profile& profile) {
    if (profile.Code() == UserControl::ProfileCode()) return ButtonState::Current;
    if (!IsLocked(profile)) return ButtonState::Select;
    const bool canBeBought = profile.data.sell && !profile.data.onlyReward && HasRequiredLevel(profile);
    return canBeBought ? ButtonState::Buy : ButtonState::Unavailable;
}

Picker::ProfileParam MakeProfileParam(const Profile& profile) {
    constexpr int costsDiamondsTextId = 30800009;
    Picker::ProfileParam param{.profilePath = profile.IconImagePath(),
                               .version = profile.Desc(),
                               .description = profile.Desc2(),
                               .buttonState = GetButtonState(profile)};
    if (const Artist* artist = profile.ArtistData()) param.artistName = artist->Name();
    if (profile.data.sell) param.price = StringExtension::ToCommaSeparatedStringI(profile.data.price);
    // `guide` stays empty unless the picture is unavailable or can be bought with diamonds. The
    // two cases exclude each other, so neither text overwrites the other.
    if (param.buttonState == ButtonState::Unavailable) param.guide = profile.Desc3();
    if (param.buttonState == ButtonState::Buy && CostsDiamonds(profile))
        param.guide = LocaleControl::GetString(costsDiamondsTextId);
    return param;
}

}

void ProfileScene::BindPicker() {
    using Event = Picker::TouchEvent;
    Picker& picker = view().picker();
    // Going back to the pictures doesn't rebuild the page; it relies on OpenPicturePage having
    // filled it. The country page, by contrast, is filled again on each opening.
    picker.BindEvent(Event::Profile, [this] {
        PlaySound(PopupSoundType::Select);
        EnterState(StateType::Profile);
        view().picker().SetShowView(Picker::Page::ProfileView);
    });
    picker.BindEvent(Event::Nation, [this] {
        PlaySound(PopupSoundType::Select);
        Start(OpenNationPage());
    });
    picker.BindEvent(Event::ArtistList, [this](int filterIndex) { ShowPictures(filterIndex); });
    picker.BindEvent(Event::Picture, [this](int index) { SelectPicture(index); });
    picker.BindEvent(Event::Flag, [this](int index) { SelectNation(index); });
    // Methods that wait for a response are coroutines and have to be run with Start; the others
    // finish within the event.
    picker.BindEvent(Event::ChangeProfile, [this] { Start(ChangePicture()); });
    picker.BindEvent(Event::ChangeNation, [this] { Start(ChangeNation()); });
    picker.BindEvent(Event::Buy, [this] { Start(BuyPicture()); });
    picker.BindEvent(Event::Unavailable, [this] { ShowUnavailableReason(); });
}

host::Routine ProfileScene::OpenPicturePage() {
    constexpr auto preloadKey = "ProfileChange";
    constexpr int allMembersTextId = 30800012;
    {
        // The inner block ends the indicator's life once the textures are loaded, before the page
        // is filled.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (const Profile* profile : ProfileDataWrapper::DisplayList())
            PreloadControl::AddDownloadPath(preloadKey, profile->IconImagePath());
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    std::vector<std::string> memberNames{LocaleControl::GetString(allMembersTextId)};
    // Must stay parallel to `memberNames`: position 0 is the entry for all members, with code -1,
    // and position 2 is the second artist in the display list.
    filterChartCodes_ = {-1};
    for (const Artist* artist : ArtistDataWrapper::DisplayList())
        memberNames.push_back(artist->Name()), filterChartCodes_.push_back(artist->ChartCode());
    Picker& picker = view().picker();
    picker.Initialize(std::move(memberNames), AreNationsShown());
    picker.SetShowView(Picker::Page::ProfileView);
    picker.SetSelectOption(0);
    // Set before ShowPictures, which looks this code up to find the position to highlight.
    // RefreshPicture comes after it because its fallback needs the new `listedProfileCodes_`.
    selectedProfileCode_ = UserControl::ProfileCode();
    ShowPictures(0);
    RefreshPicture();
    EnterState(StateType::Profile);
    view().ShowProfileSelectView();
}

void ProfileScene::ShowPictures(int filterIndex) {
    listedProfileCodes_.clear();
    for (const Profile* profile : ProfileDataWrapper::DisplayListOf(filterChartCodes_.at(size_t(filterIndex))))
        listedProfileCodes_.push_back(profile->Code());
    // The selection survives a change of filter, even if the new list lacks it. With picture 8
    // selected, the list 5, 8, 9 gives position 1, and the list 5, 9 gives -1.
    const auto it = std::ranges::find(listedProfileCodes_, selectedProfileCode_);
    view().picker().ShowProfiles(
        int(listedProfileCodes_.size()), it == listedProfileCodes_.end() ? -1 : int(it - listedProfileCodes_.begin()),
        [this](int index) {
            // The position is looked up when the callback runs, so it refers to the list as it is
            // then. A code without data gives a default item.
            const Profile* profile = ProfileDataWrapper::GetData(listedProfileCodes_[size_t(index)]);
            return profile ? ProfileItemView::Param{.imagePath = profile->IconImagePath(),
                                                    .isStencilGray = IsLocked(*profile),
                                                    .isNew = profile->IsNew()}
                           : ProfileItemView::Param();
        });
}

void ProfileScene::SelectPicture(int index) {
    PlaySound(PopupSoundType::Small);
    view().picker().SelectProfile(index);
    const int64_t profileCode = listedProfileCodes_.at(size_t(index));
    // Stores the new code and compares the previous one with it. Tapping the selected picture
    // again therefore ends here, with no new mark or preview update.
    if (std::exchange(selectedProfileCode_, profileCode) == profileCode) return;
    ProfileControl::SetCacheNewMark(selectedProfileCode_);
    RefreshPicture();
}

void ProfileScene::RefreshPicture() {
    const Profile* profile = ProfileDataWrapper::GetData(selectedProfileCode_);
    // By default, select the first picture in the list.
    if (!profile && !listedProfileCodes_.empty()) profile = ProfileDataWrapper::GetData(listedProfileCodes_[0]);
    // With neither a known selection nor a listed picture, the preview and the selected code stay
    // as they were.
    if (!profile) return;
    // Stores the fallback as well, so that ChangePicture and BuyPicture act on the picture that
    // the preview shows.
    selectedProfileCode_ = profile->Code();
    view().picker().RefreshProfile(MakeProfileParam(*profile));
}

host::Routine ProfileScene::ChangePicture() {
    PlaySound(PopupSoundType::Select);
    if (co_await SetProfilePicture(selectedProfileCode_) != ResponseCode::OK) co_return;
    // The button state is worked out again from UserControl::ProfileCode(), so this has to wait
    // until the request has succeeded.
    RefreshPicture(), RefreshNameCard();
    view().picker().PlaySelectAnim();
}

host::Routine ProfileScene::BuyPicture() {
    PlaySound(PopupSoundType::Select);
    const auto purchaseResult = co_await PresenterFactory::Run(PresenterFactory::Type::ProfileBuy,
                                                               ProfileBuyPresenter::Param{{}, selectedProfileCode_});
    if (!purchaseResult.isOk) co_return;
    RefreshNameCard();
    // Rebuilds the whole page so that locks and buttons reflect the purchase. This also resets the
    // filter to all members and the selection to the picture in use.
    co_await OpenPicturePage();
}

void ProfileScene::ShowUnavailableReason() {
    const Profile* profile = ProfileDataWrapper::GetData(selectedProfileCode_);
    if (!profile) return;
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(PresenterFactory::Type::ProfileUnavailable,
                           ProfileUnavailablePresenter::Param{{}, profile->Code(), profile->Desc3()});
}

host::Routine ProfileScene::OpenNationPage() {
    constexpr auto preloadKey = "Nation";
    const auto& nations = NationDataWrapper::DisplayList();
    // The flag is set before the wait, so the flags are preloaded once, and a second call during
    // loading doesn't start another preload.
    if (!std::exchange(isNationInitialize_, true)) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (const Nation* nation : nations) PreloadControl::AddDownloadPath(preloadKey, nation->IconImagePath());
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    // Compares the result of Code() for each entry with the selected code; -1 means that no entry
    // is highlighted.
    const auto it = std::ranges::find(nations, selectedNationCode_, &Nation::Code);
    view().picker().ShowNations(int(nations.size()), it == nations.end() ? -1 : int(it - nations.begin()),
                                [](int index) {
                                    // Countries aren't filtered, so the position can be used
                                    // directly in the display list, without a list of codes like
                                    // the one for pictures.
                                    const Nation* nation = NationDataWrapper::GetDisplayData(size_t(index));
                                    return nation ? nation->IconImagePath() : WWWFile::DownloadPath();
                                });
    RefreshNation();
    view().picker().SetShowView(Picker::Page::NationView);
    EnterState(StateType::Nation);
}

void ProfileScene::SelectNation(int index) {
    PlaySound(PopupSoundType::Small);
    view().picker().SelectNation(index);
    // If the position has no country, the earlier selection is kept.
    if (const Nation* nation = NationDataWrapper::GetDisplayData(size_t(index))) selectedNationCode_ = nation->Code();
    RefreshNation();
}

void ProfileScene::RefreshNation() {
    const Nation* nation = NationDataWrapper::GetData(selectedNationCode_);
    // An unknown country is treated as the current one, so that the button doesn't offer to select
    // it.
    const bool isCurrent = !nation || nation->Code() == UserControl::NationCode();
    view().picker().RefreshNation({.nationPath = nation ? nation->IconImagePath() : WWWFile::DownloadPath(),
                                   .nationName = nation ? nation->Name() : "",
                                   .buttonState = isCurrent ? ButtonState::Current : ButtonState::Select});
}

host::Routine ProfileScene::ChangeNation() {
    PlaySound(PopupSoundType::Select);
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // On failure, the selection and the preview stay as they are, so the player can try again.
        if (co_await UserControl::ChangeNation(selectedNationCode_) != ResponseCode::OK) co_return;
    }
    RefreshNation(), RefreshNameCard();
}

}
