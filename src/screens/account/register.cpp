#include "screens/register.h"

#include "host/layout/layout.h"
#include "screens/account/title_scene.h"
#include "screens/account/tutorial_help_popup.h"
#include "screens/account/tutorial_help_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "state/account/tutorial_help_control.h"

namespace velmorine {

static void ExplainTheSongs() {
    TutorialHelpControl::isShown = true;
    TutorialHelpControl::SetCompleted(TutorialHelpControl::STATE::SelectMusic, false);
    PresenterFactory::Open(PresenterFactory::Type::TutorialHelp,
                           TutorialHelpParam{TutorialHelpControl::STATE::SelectMusic});
}

void RegisterAccountScreens() {
    host::Register<TutorialHelpPopup>("TutorialHelpPopup");
    PresenterFactory::Register<TutorialHelpPresenter>(PresenterFactory::Type::TutorialHelp);
    Showcase::AddPopup("TutorialHelp", &ExplainTheSongs);
    host::Register<TitleView>("TitleView");
    SceneControl::Register<TitleScene>(SCENE_TYPE::Title);
}

}
