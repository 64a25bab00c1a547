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
    void OnExpanded(bool isExpand);  // called when the card has finished changing size
    bool IsMoving() const { return nameCardAnim->playing(); }
    void SetMark(bool isNew) { profileButtonNew->SetActive(isNew); }
    void RefreshNicknameFreeMark(bool isFree) { firstChangeNickname->SetActive(isFree); }
    NameCardView& nameCard() const { return *nameCardView; }

    void Created() override;
    static void Fields(auto& field) {
        using T = ProfileMainView;
        View::Fields(field), field("nameCardView", &T::nameCardView), field("cardObject", &T::cardObject);
        field("nicknameText", &T::nicknameText), field("commentText", &T::commentText);
        field("profileButtonNew", &T::profileButtonNew), field("firstChangeNickname", &T::firstChangeNickname);
        field("OnExpand", &T::OnExpand), field("OnReverse", &T::OnReverse);
    }

private:
    void OnExpand() { DoEvent(EVENT::Expand); }
    void OnReverse() { DoEvent(EVENT::Reverse); }

    Ref<NameCardView> nameCardView;
    Ref<host::Sorting> cardObject;  // its object also has `nameCardAnim` and `eventButton`
    Ref<host::Clips> nameCardAnim;
    Ref<host::TouchEvents> eventButton;
    Ref<host::Text> nicknameText, commentText;
    Ref<host::SceneObject> profileButtonNew, firstChangeNickname;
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
    ProfileSelectView& selectView() const { return *select; }
    void OnShowLayout() override { main->nameCard().ShowCardEffect(); }
    void OnHideLayout() override { main->nameCard().HideCardEffect(); }

    static void Fields(auto& field) {
        using T = ProfileView;
        SceneView::Fields(field), field("headlineView", &T::headlineView), field("mainView", &T::main);
        field("selectProfileView", &T::select), field("OnProfileChange", &T::Send<EventType::ProfileChange>);
        field("OnChangeNickname", &T::Send<EventType::NicknameChange>);
        field("OnChangeCondition", &T::Send<EventType::ConditionChange>);
    }

private:
    template <EventType event> void Send() { DoEvent(event); }
    void ShowParts(bool isMain, bool isSelect) {
        main->object().SetActive(isMain), select->object().SetActive(isSelect);
    }

    Ref<HeadlineView> headlineView;
    Ref<ProfileMainView> main;
    Ref<ProfileSelectView> select;
};

}
