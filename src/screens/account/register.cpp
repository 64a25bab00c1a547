/*
 * Connects the account screens to the rest of the program. RegisterAccountScreens binds views to
 * names, presenters to PresenterFactory types and scenes to SCENE_TYPE values, and adds showcase
 * entries for opening single popups. The static functions prepare the state or parameters that
 * some of these entries need. The entries are passed as functions, so they do their work when
 * called and not during registration.
 */
#include "screens/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "masterdata/asset_control.h"
#include "screens/account/entry_nickname_presenter.h"
#include "screens/account/favorite_member_popup.h"
#include "screens/account/flatform_channel_item.h"
#include "screens/account/pre_lobby_scene.h"
#include "screens/account/select_language_item_view.h"
#include "screens/account/terms_and_policy_popup.h"
#include "screens/account/terms_and_policy_presenter.h"
#include "screens/account/title_scene.h"
#include "screens/account/transfer.h"
#include "screens/account/tutorial_help_popup.h"
#include "screens/account/tutorial_help_presenter.h"
#include "screens/account/tutorial_presenter.h"
#include "screens/account/tutorial_skip_popup.h"
#include "screens/account/waiting.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_help_control.h"

namespace velmorine {

// Marks the SelectMusic step as not completed before opening its help, so the entry starts from
// the same state each time.
static void ShowSongHelp() {
    TutorialHelpControl::isShown = true;
    TutorialHelpControl::SetCompleted(TutorialHelpControl::STATE::SelectMusic, false);
    PresenterFactory::Open(PresenterFactory::Type::TutorialHelp,
                           TutorialHelpParam{TutorialHelpControl::STATE::SelectMusic});
}

static void OpenLanguagePopup() {
    SelectLanguagePopup::Param param;
    // Uses the text ID of the title scene, and passes Language::None in place of an actual
    // language.
    param.texts = TitleScene::languageTextId, param.language = Language::None;
    Popup::Open("Popup_Language", param);
}

static void OpenMemberSelection() {
    SelectFavoriteMemberParam param;
    // Indexes start at 0, so 1 preselects the second profile. The popup therefore opens with OK
    // enabled and the list scrolled to that member.
    param.profileItems = ProfileDataWrapper::TutorialMap(), param.selectedIndex = 1;
    param.SetTexts(SelectFavoriteMember::chooseMemberTextId);
    // SelectFavoriteMember leaves closing after OK to this handler, so it has to close the popup
    // itself.
    param.onClickedSelectHandler = [](Popup& popup) { popup.Close(); };
    Popup::Open(SelectFavoriteMember::layout, param);
}

static void ShowLoginQueue() {
    // Supplies a sample queue entry, because no login has taken place here that could provide one.
    // The wait of 90'000 milliseconds is a minute and a half.
    LoginControl::SequentialLoginData.emplace(SequentialLoginEntity{.id = 1, .wait_milliseconds = 90'000, .count = 1});
    PresenterFactory::Open(PresenterFactory::Type::SequentialLogin);
}

// The registered names are separate strings, so renaming a class doesn't change the name it is
// registered under.
void RegisterAccountScreens() {
    using Presenter = PresenterFactory::Type;
    host::Register<TutorialSkipPopup>("TutorialSkipPopup");
    host::Register<SequentialLoginPopup>("SequentialLoginPopup");
    PresenterFactory::Register<TutorialPresenter>(Presenter::Tutorial);
    PresenterFactory::Register<TutorialProfilePresenter>(Presenter::TutorialProfile);
    PresenterFactory::Register<TutorialSkipPresenter>(Presenter::TutorialSkip);
    PresenterFactory::Register<SequentialLoginPresenter>(Presenter::SequentialLogin);
    Showcase::AddPopup("TutorialSkip", [] { PresenterFactory::Open(Presenter::TutorialSkip); });
    Showcase::AddPopup("SequentialLogin", &ShowLoginQueue);
    // TransferAccount is a coroutine and not a presenter, so it goes to the task manager instead
    // of being opened by type.
    Showcase::AddPopup("BringAccount", [] { CoroutineTaskManager::AddTask(TransferAccount()); });

    host::Register<TutorialHelpPopup>("TutorialHelpPopup");
    PresenterFactory::Register<TutorialHelpPresenter>(PresenterFactory::Type::TutorialHelp);
    Showcase::AddPopup("TutorialHelp", &ShowSongHelp);

    host::Register<TitleView>("TitleView"), host::Register<FlatformChannelItem>("FlatformChannelItem");
    SceneControl::Register<TitleScene>(SCENE_TYPE::Title);
    host::Register<PreLobbyView>("PreLobbyView"), SceneControl::Register<PreLobbyScene>(SCENE_TYPE::PreLobby);
    host::Register<SelectLanguageItemView>("SelectLanguageItemView");
    // Assigns the function itself and not its result, so the answer is worked out anew at each
    // call.
    AssetControl::IsCalibrationDue = &TitleScene::IsCalibrationDue;
    // The popup has two fields of type TermsView, so the view is registered along with it.
    host::Register<TermsView>("TermsView"), host::Register<TermsAndPolicyPopup>("TermsAndPolicyPopup");
    PresenterFactory::Register<TermsAndPolicyPresenter>(PresenterFactory::Type::TermsAndPolicy);
    Showcase::AddPopup("TermsAndPolicy", [] { PresenterFactory::Open(PresenterFactory::Type::TermsAndPolicy); });
    Showcase::AddPopup("Language", &OpenLanguagePopup);
    // The enumerator is spelled EntryNickName, unlike the class and the showcase entry.
    PresenterFactory::Register<EntryNicknamePresenter>(PresenterFactory::Type::EntryNickName);
    Showcase::AddPopup("EntryNickname", [] { PresenterFactory::Open(PresenterFactory::Type::EntryNickName); });
    // The popup's list is made of these cells, so they are registered as well.
    host::Register<FavoriteMemberCell>("FavoriteMemberCell");
    host::Register<SelectFavoriteMember>("SelectFavoriteMember");
    Showcase::AddPopup("SelectFavoriteMember", &OpenMemberSelection);
}

}
