#pragma once
#include "screens/cards/book/card_book_view.h"
#include "shell/scene/scene.h"
#include "state/cards/card_book_control.h"

namespace velmorine {

// The signed-in player's card book. Its three states show a chart of all members, one member's cards, and a single card
// with its benefits.
class CardBookScene : public Scene {
public:
    using StateType = CardBookState;
    enum class CategoryType { All, Possession };

private:
    // Lifecycle and navigation
    void OnPreload(std::function<void()> callback) override { Start(Preload(std::move(callback))); }
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    void OnAppResume() override;
    static host::Routine Preload(std::function<void()> callback);
    void BindViews();
    void OpenState(StateType state, int16_t memberCode, int cardId);  // opens the chart, or the given member or card

    void SetStateChart();
    static CardBookChartCellView::Param GetChartCellParam(const CardBookChart& chart);
    host::Routine ReturnToChart();

    void SetStateMemberDetail(int16_t memberCode);
    host::Routine OpenMemberDetail(int16_t memberCode);  // reloads the member's details from the server first
    void OnArrowButton(bool isLeft);
    void SetCategory(CategoryType category);
    void UpdateDisplayCardList();
    void RefreshMemberDetailList();
    std::optional<CardAlbumCellView::Param> GetCardParam(int cardIndex) const;  // `cardIndex`: position in displayCards

    void OnCardDetail(int cardIndex);
    void SetStateCardDetail();
    CardBookCardDetailView::TabParams GetTabParams() const;
    void RefreshCardDetailViewList();

    // Functions for the selected card and its benefits, defined in card_book_benefits.cpp
    Benefit* FindBenefit(int benefitIndex) const;  // null if there is no such benefit
    host::Routine OnBenefitDetail(int benefitIndex);
    void MarkAsSeen(const Benefit& benefit);  // removes the benefit's "new" badge
    host::Routine OnPhoto(int benefitIndex);
    host::Routine OnVoice(int benefitIndex);
    void StopVoice();
    void OnMovie(int benefitIndex);
    host::Routine LoadAndPlayMovie(std::string movieLabel);
    void OnMovieEnd();
    void StopMovie();  // also cancels a movie that is still loading, and resumes the music
    void OnDetail();

    CardBookView& view() const { return static_cast<CardBookView&>(*SceneViewComponent); }

    int16_t selectedMember = 0;  // code of the last member opened
    std::vector<CardBookBenefit*> displayCards;
    CardBookBenefit* selectBenefitCard = nullptr;
    int playVoiceId = -1;
    const Benefit* playingBenefit = nullptr;  // null if no voice line is playing
    Ref<host::Job> movieLoadJob_;
    CardBookControl::BookRef cardBook_;  // keeps the entries in displayCards alive
};

}
