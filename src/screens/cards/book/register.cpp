/*
 * Makes the card book known to the rest of the program: its view classes go to the host under
 * their class names, and its scene goes to SceneControl under SCENE_TYPE::CardBook. It also adds
 * showcase entries for the scene itself and for two of its inner states, which OpenCardBook
 * reaches.
 */
#include "screens/cards/book/register.h"

#include "host/layout/layout.h"
#include "screens/cards/book/card_book_album_cell_view.h"
#include "screens/cards/book/card_book_scene.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"

namespace velmorine {

// The state is stored before the scene is opened, so that it is already in place when the scene
// starts.
static void OpenCardBook(CardBookState state) {
    CardBookControl::SetCardBookStateType(state, 0, 0);
    SceneControl::OpenScene(SCENE_TYPE::CardBook);
}

void RegisterCardBook() {
    using host::Register;
    Register<CardBookView>("CardBookView"), Register<CardBookChartView>("CardBookChartView");
    Register<CardBookChartCellView>("CardBookChartCellView"), Register<CardAlbumCellView>("CardAlbumCellView");
    Register<CardBookMemberDetailView>("CardBookMemberDetailView");
    Register<CardBookCardListView>("CardBookCardListView"), Register<CardBookCategoryView>("CardBookCategoryView");
    Register<CardBookCardDetailView>("CardBookCardDetailView");
    Register<CardBookBenefitTabView>("CardBookBenefitTabView");
    Register<CardBookAlbumCellView>("CardBookAlbumCellView");
    SceneControl::Register<CardBookScene>(SCENE_TYPE::CardBook);
    Showcase::AddScene(SCENE_TYPE::CardBook);
    // The lambdas only run when an entry is picked, so registering them opens nothing.
    Showcase::scenes["CardBookMember"] = [] { OpenCardBook(CardBookState::MemberDetail); };
    Showcase::scenes["CardBookCard"] = [] { OpenCardBook(CardBookState::CardDetail); };
}

}
