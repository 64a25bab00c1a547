#pragma once
#include "host/canvas/group.h"
#include "host/clips/clips.h"
#include "screens/profile/card/profile_select_view.h"
#include "shared_ui/name_card/name_card_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's name card, which can be turned over and enlarged, with buttons to edit it.
class ProfileMainView : public View {
public:
    enum class EVENT { Expand, Reverse };
    void Initialize();
    void Reverse(bool isReverse);
    void Expand(bool isExpand);
    void OnExpanded(bool isExpand);  // must be called when the animation ends
    bool IsMoving() const { return nameCardAnim->playing(); }
    void SetMark(bool isNew) { profileButtonNew->SetActive(isNew); }
    void RefreshNicknameFreeMark(bool isFree) { firstChangeNickname->SetActive(isFree); }
    NameCardView& nameCard() const { return *nameCardView; }

    void Created() override;
    static void Fields(auto& f) {
        using T = ProfileMainView;
        View::Fields(f), f("nameCardView", &T::nameCardView), f("cardObject", &T::cardObject);
        f("nicknameText", &T::nicknameText), f("commentText", &T::commentText);
        f("profileButtonNew", &T::profileButtonNew), f("firstChangeNickname", &T::firstChangeNickname);
        f("OnExpand", &T::OnExpand), f("OnReverse", &T::OnReverse);
    }

private:
    void OnExpand() { DoEvent(EVENT::Expand); }
    void OnReverse() { DoEvent(EVENT::Reverse); }

    Ref<NameCardView> nameCardView;
    Ref<host::Sorting> cardObject;  // the next two are components of the same object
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

    static void Fields(auto& f) {
        using T = ProfileView;
        SceneView::Fields(f), f("headlineView", &T::headlineView), f("mainView", &T::main);
        f("selectProfileView", &T::select), f("OnProfileChange", &T::Send<EventType::ProfileChange>);
        f("OnChangeNickname", &T::Send<EventType::NicknameChange>);
        f("OnChangeCondition", &T::Send<EventType::ConditionChange>);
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
