/*
 * Registers the profile screen's views, popups, presenters and scene, then adds showcase entries
 * that open them directly. The scene entries queue a coroutine that opens the profile, waits until
 * the scene reaches a given state and then sends view events to move on to the wanted page. The
 * popup entries need no scene: they open a presenter or popup at once, filled with data for one of
 * two fixed pictures.
 */
#include "screens/profile/card/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/profile/card/profile_card_view.h"
#include "screens/profile/card/profile_popups.h"
#include "screens/profile/card/profile_presenters.h"
#include "screens/profile/card/profile_scene.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

// Opens the profile and then the page for selecting a picture or a country. Used by the command-line option `--scene`.
host::Routine ShowPicker(ProfileSelectView::TouchEvent pageEvent) {
    SceneControl::OpenScene(SCENE_TYPE::Profile);
    ProfileScene* scene = nullptr;
    // Looks the scene up again on each poll, because there may be no instance yet right after
    // OpenScene. The result is stored in the outer `scene`, so once a wait ends, `scene` is
    // non-null and in the requested state.
    const auto tryFindSceneInState = [&](ProfileScene::StateType state) {
        scene = SceneControl::Instance<ProfileScene>();
        return scene && scene->State() == int(state);
    };
    co_await host::Until([&] { return tryFindSceneInState(ProfileScene::StateType::MainFront); });
    scene->view().DoEvent(ProfileView::EventType::ProfileChange);
    co_await host::Until([&] { return tryFindSceneInState(ProfileScene::StateType::Profile); });
    // ProfileChange alone is enough for the picture page, so only Nation needs a further event. It
    // has to wait for the Profile state, which the second wait above ensures.
    if (pageEvent == ProfileSelectView::TouchEvent::Nation) scene->view().picker().DoEvent(pageEvent);
}

host::Routine ShowNameCardBack() {
    SceneControl::OpenScene(SCENE_TYPE::Profile);
    const auto getScene = [] { return SceneControl::Instance<ProfileScene>(); };
    // The null check comes first, so the state is read only once the scene exists.
    co_await host::Until([&] { return getScene() && getScene()->State() == int(ProfileScene::StateType::MainFront); });
    getScene()->view().mainView().DoEvent(ProfileMainView::EVENT::Reverse);
}

}

void RegisterProfileCard() {
    using host::Register;
    Register<ProfileCardView>("ProfileCardView"), Register<ProfileView>("ProfileView");
    Register<ProfileMainView>("ProfileMainView"), Register<ProfileSelectView>("ProfileSelectView");
    Register<NationItemView>("NationItemView"), Register<ProfileMessagePopup>("ProfileMessagePopup");
    Register<ProfileBuyPopup>("ProfileBuyPopup");
    PresenterFactory::Register<ProfileBuyPresenter>(Presenter::ProfileBuy);
    PresenterFactory::Register<ProfileUnavailablePresenter>(Presenter::ProfileUnavailable);
    SceneControl::Register<ProfileScene>(SCENE_TYPE::Profile);

    // Codes of the sample pictures. Both must exist in the profile data, because entries below
    // dereference the result of GetData. Being constexpr, they can be used in the lambdas without
    // a capture.
    constexpr int64_t pictureForSale = 29, rewardPicture = 37;
    Showcase::AddScene(SCENE_TYPE::Profile);
    Showcase::scenes["ProfileBack"] = [] { CoroutineTaskManager::AddTask(ShowNameCardBack()); };
    Showcase::scenes["ProfilePictures"] = [] {
        CoroutineTaskManager::AddTask(ShowPicker(ProfileSelectView::TouchEvent::Profile));
    };
    Showcase::scenes["ProfileNations"] = [] {
        CoroutineTaskManager::AddTask(ShowPicker(ProfileSelectView::TouchEvent::Nation));
    };
    Showcase::AddPopup("ProfileBuy", [] {
        // The empty braces leave the first part of Param at its defaults.
        PresenterFactory::Open(Presenter::ProfileBuy, ProfileBuyPresenter::Param{{}, pictureForSale});
    });
    Showcase::AddPopup("ProfileBuyConfirm", [] {
        ProfileMessagePopup::Param param;
        param.profile.imagePath = ProfileDataWrapper::GetData(pictureForSale)->IconImagePath();
        param.SetTexts(ProfileBuyPresenter::useNowTextId);
        Popup::Open("Popup_Profile_Buy_Confirm", param);
    });
    Showcase::AddPopup("ProfileUnavailable", [] {
        const std::string explanation = ProfileDataWrapper::GetData(rewardPicture)->Desc3();
        PresenterFactory::Open(Presenter::ProfileUnavailable,
                               ProfileUnavailablePresenter::Param{{}, rewardPicture, explanation});
    });
}

}
