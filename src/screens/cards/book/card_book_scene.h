#pragma once
#include "screens/cards/book/card_book_view.h"
#include "shell/scene/scene.h"
#include "state/cards/card_book_control.h"

namespace velmorine {

// The signed-in player's card book: all members, then one of them with her cards, then a card with what it reveals.
class CardBookScene : public Scene {
public:
    using StateType = CardBookState;
    enum class CategoryType { All, Possession };

private:
    // card_book_scene.cpp: its states, and the ways between them
    void OnPreload(std::function<void()> callback) override { Start(Preload(std::move(callback))); }
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    void OnAppResume() override;
    static host::Routine Preload(std::function<void()> callback);
    void BindViews();
    void Enter(StateType state, int16_t member, int card);  // as somebody has asked for it

    void SetStateChart();
    static CardBookChartCellView::Param GetChartParam(const CardBookChart& chart);
    host::Routine ReturnToChart();

    void SetStateMemberDetail(int16_t member);
    host::Routine OpenMember(int16_t member);  // once the server has told what the player has of her
    void OnArrowButton(bool isLeft);
    void SetCategory(CategoryType type);
    void UpdateDisplayCardList();
    void RefreshMemberDetailList();
    std::optional<CardAlbumCellView::Param> GetCardParam(int index) const;  // of displayCards

    void OnCardDetail(int index);
    void SetStateCardDetail();
    CardBookCardDetailView::Tabs GetTabParams() const;
    void RefreshCardDetailViewList();

    // card_book_benefits.cpp: what a card reveals
    Benefit* FindBenefit(int index) const;  // of the shown card; null if there is none
    host::Routine OnBenefitDetail(int index);
    void SetSeen(const Benefit& benefit);  // takes its mark away
    host::Routine OnPhoto(int index);
    host::Routine OnVoice(int index);
    void StopVoice();
    void OnMovie(int index);
    host::Routine LoadVideo(std::string label);
    void OnMovieEnd();
    void StopMovie();  // also one that is still on its way
    void OnDetail();

    CardBookView& view() const { return static_cast<CardBookView&>(*SceneViewComponent); }

    int16_t selectMember = 0;  // the code of the one who is shown
    std::vector<CardBookBenefit*> displayCards;
    CardBookBenefit* selectBenefitCard = nullptr;
    int playVoiceId = -1;                      // of a voice
    const Benefit* speakingBenefit = nullptr;  // whose voice that is
    Ref<host::Job> movieLoad_;
    CardBookControl::BookRef book_;  // whose entries are shown
};

}
