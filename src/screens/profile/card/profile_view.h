/*
 * Holds the screen's views: the name card page and a frame that shows either that page, the picker
 * or neither below a common headline. Their handlers only raise events, and ProfileScene binds
 * those of the name card and the edit buttons and carries out the action. The scene then calls
 * back into the views to start animations, refresh marks or switch pages.
 */
#pragma once
#include "host/canvas/group.h"
#include "host/clips/clips.h"
#include "screens/profile/card/profile_select_view.h"
#include "shared_ui/name_card/name_card_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's name card, which can be flipped and enlarged, with buttons to edit it.
class ProfileMainView : public View {
public:
    enum class EVENT { Expand, Reverse };
    void Initialize();
    void Reverse(bool isReverse);
    void Expand(bool isExpand);
    void OnExpanded(bool isExpand);  // called when the card has stopped moving
    // Scaling and flipping play on the same Clips object, so this covers both.
    // ProfileScene::WaitForCardAnimation polls it.
    bool IsMoving() const { return nameCardAnim->isPlaying(); }
    void SetMark(bool isNew) { profileButtonNew->SetActive(isNew); }
    void RefreshNicknameFreeMark(bool isFree) { firstChangeNickname->SetActive(isFree); }
    NameCardView& nameCard() const { return *nameCardView; }

    // Needs `cardObject` to be set already, because `nameCardAnim` and `eventButton` aren't listed
    // in VisitFields and are fetched from its object here.
    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = ProfileMainView;
        View::VisitFields(visit), visit("nameCardView", &Self::nameCardView), visit("cardObject", &Self::cardObject);
        visit("nicknameText", &Self::nicknameText), visit("commentText", &Self::commentText);
        visit("profileButtonNew", &Self::profileButtonNew), visit("firstChangeNickname", &Self::firstChangeNickname);
        visit("OnExpand", &Self::OnExpand), visit("OnReverse", &Self::OnReverse);
    }

private:
    void OnExpand() { DoEvent(EVENT::Expand); }
    void OnReverse() { DoEvent(EVENT::Reverse); }

    Ref<NameCardView> nameCardView;
    Ref<host::Sorting> cardObject;  // the same object also has `nameCardAnim` and `eventButton`
    Ref<host::Clips> nameCardAnim;
    Ref<host::TouchEvents> eventButton;
    Ref<host::Text> nicknameText, commentText;
    Ref<host::SceneObject> profileButtonNew, firstChangeNickname;
    // The size in which the card last came to rest. During a resize it differs from the scene's
    // flag of the same name, which changes before the animation starts.
    bool isExpand_ = false;
};

class ProfileView : public SceneView {
public:
    enum class EventType { ProfileChange, NicknameChange, ConditionChange };
    void SetHeadline(const std::string& text) { headlineView->SetHeadline(text, 0); }
    void SetSubTitle(const std::vector<std::string>& texts) { headlineView->SetSubTitle(texts); }
    void ShowMainView() { ShowParts(true, false); }
    void ShowProfileSelectView() { ShowParts(false, true); }
    void AllHideView() { ShowParts(false, false); }
    ProfileMainView& mainView() const { return *main; }
    ProfileSelectView& picker() const { return *select; }
    void OnShowLayout() override { main->nameCard().ShowCardEffect(); }
    void OnHideLayout() override { main->nameCard().HideCardEffect(); }

    static void VisitFields(auto& visit) {
        using Self = ProfileView;
        SceneView::VisitFields(visit), visit("headlineView", &Self::headlineView), visit("mainView", &Self::main);
        visit("selectProfileView", &Self::select), visit("OnProfileChange", &Self::Send<EventType::ProfileChange>);
        visit("OnChangeNickname", &Self::Send<EventType::NicknameChange>);
        visit("OnChangeCondition", &Self::Send<EventType::ConditionChange>);
    }

private:
    // The event is a template argument, so each button gets a handler that takes no parameters.
    template <EventType event> void Send() { DoEvent(event); }
    // Sets both parts on every call, so the latest call alone decides what is visible. A hidden
    // part is only deactivated and keeps its contents.
    void ShowParts(bool isMain, bool isSelect) {
        main->object().SetActive(isMain), select->object().SetActive(isSelect);
    }

    Ref<HeadlineView> headlineView;
    Ref<ProfileMainView> main;
    Ref<ProfileSelectView> select;
};

}
