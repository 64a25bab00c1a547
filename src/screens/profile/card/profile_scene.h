#pragma once
#include "foundation/event/subscription.h"
#include "screens/profile/card/profile_view.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The player's profile, where they can edit their name card.
class ProfileScene : public Scene {
public:
    enum class StateType { RequstStatistics, FailRequstStatistics, Main, MainFront, MainFrontExpand, Profile, Nation };
    ProfileView& view() const { return static_cast<ProfileView&>(*SceneViewComponent); }

private:
    // Functions for the screen itself and the name card, defined in profile_scene.cpp
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    host::Routine LoadProfile();
    void EnterMainState();
    void EnterState(StateType state);  // also updates the screen's subtitles
    void RefreshNameCard();
    void ToggleCardSize();
    void Reverse();
    host::Routine WaitForCardAnimation();  // waits until the name card has stopped moving, then updates the state
    host::Routine EditNameCardText(PresenterFactory::Type presenter, Record param, int confirmationTextId);

    // Functions for selecting pictures and countries, defined in profile_picker.cpp
    void BindPicker();
    host::Routine OpenPicturePage();
    host::Routine OpenNationPage();
    void ShowPictures(int filterIndex);  // `filterIndex`: the selected option of the member filter
    void SelectPicture(int index);
    void SelectNation(int index);
    void RefreshPicture(), RefreshNation();
    host::Routine ChangePicture(), ChangeNation(), BuyPicture();
    void ShowUnavailableReason();

    std::vector<Subscription> subscriptions_;
    // For each option in the member filter, the member's chart code, or -1 for all members.
    std::vector<int16_t> filterChartCodes_;
    std::vector<int64_t> listedProfileCodes_;
    int64_t selectedProfileCode_ = -1;
    int16_t selectedNationCode_ = -1;
    bool isExpand_ = false, isReverse_ = false, isNationInitialize_ = false;
};

}
