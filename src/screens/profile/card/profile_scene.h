#pragma once
#include "foundation/event/subscription.h"
#include "screens/profile/card/profile_view.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The player's own profile: the name card with its two sides, and the choice of its picture and country.
class ProfileScene : public Scene {
public:
    enum class StateType { RequstStatistics, FailRequstStatistics, Main, MainFront, MainFrontExpand, Profile, Nation };
    ProfileView& view() const { return static_cast<ProfileView&>(*SceneViewComponent); }

private:
    // profile_scene.cpp: its life, and the card
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    host::Routine Enter();
    void EnterMain();
    void Enter(StateType state);  // with the tags beside the headline that belong to it
    void RefreshNameCard();
    void Expand();
    void Reverse();
    host::Routine Move();  // until the card stands still
    host::Routine ChangeText(PresenterFactory::Type presenter, Record param, int thanks);

    // profile_picker.cpp: the choice
    void BindPicker();
    host::Routine OpenPictures();
    host::Routine OpenNations();
    void ShowPictures(int option);  // of the filter
    void SelectPicture(int position);
    void SelectNation(int position);
    void RefreshPicture(), RefreshNation();
    host::Routine ChangePicture(), ChangeNation(), BuyPicture();
    void TellUnavailable();

    std::vector<Subscription> subscriptions_;
    std::vector<int16_t> charts_;    // whose pictures the options of the filter show
    std::vector<int64_t> pictures_;  // that are shown, by their codes
    int64_t selectedProfileCode_ = -1;
    int16_t selectedNationCode_ = -1;
    bool isExpand_ = false, isReverse_ = false, isNationInitialize_ = false;
};

}
