#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "shell/view.h"

namespace velmorine {

// Shows how many notes received a judgement, such as "miss", as text and as a bar.
class ResultHitScoreItemView : public View {
public:
    void SetHitName(const std::string& name) { hitName->text = name; }
    float NameWidth() const { return hitName->PreferredWidth(); }
    void ReserveNameWidth(float nameWidth);  // the bar gets the remaining width
    void SetHitScore(const std::string& text) { hitScore->text = text; }
    void SetShare(float fraction) { share->fill = fraction; }  // share of all notes, from 0 to 1
    static void VisitFields(auto& visit) {
        using Self = ResultHitScoreItemView;
        View::VisitFields(visit), visit("hitName", &Self::hitName), visit("hitScore", &Self::hitScore),
            visit("bar", &Self::bar);
        visit("share", &Self::share), visit("maxWidth", &Self::maxWidth);
    }

private:
    Ref<host::Text> hitName, hitScore;
    Ref<host::Image> bar, share;
    int maxWidth = 0;  // combined width of the name and the bar
};

// The note count for each judgement, the total score, and the earned stamps (such as "all perfect").
class ResultScoreView : public View {
public:
    enum class EVENT { StampSound };  // sent by the stamp animations
    struct Param {
        std::string hitScoreText;
    };
    void Init(const Param& param);
    void SetShowScore();
    ResultHitScoreItemView& HitScoreItem(int judgement) { return *hitScoreItem[size_t(judgement)]; }

    void SetTotalScoreActive() { totalScore->object().SetActive(true); }
    void SetTotalScore(int score, bool isFinal);

    host::Clips& PlayAllCombo() { return PlayStamp(*allComboAni); }
    host::Clips& PlayAllPerfect() { return PlayStamp(*allPerfectAni); }
    host::Clips& PlayCleared() { return PlayStamp(*clearedAni); }
    void HideMarkerParticles();

    void OnEventAnimation(std::string_view stamp) override;
    static void VisitFields(auto& visit) {
        using Self = ResultScoreView;
        View::VisitFields(visit), visit("btnHitScore", &Self::btnHitScore),
            visit("selectedColor", &Self::selectedColor);
        visit("hitScores", &Self::hitScores), visit("hitScoreItem", &Self::hitScoreItem);
        visit("totalScore", &Self::totalScore), visit("totalLight", &Self::totalLight);
        visit("allComboAni", &Self::allComboAni), visit("allPerfectAni", &Self::allPerfectAni);
        visit("clearedAni", &Self::clearedAni), visit("markerParticles", &Self::markerParticles);
        visit("OnEvent", &Self::OnEventAnimation);
    }

private:
    static host::Clips& PlayStamp(host::Clips& stampAnimation);

    Ref<ExpandButton> btnHitScore;
    host::Color selectedColor;
    Ref<host::SceneObject> hitScores;
    std::vector<Ref<ResultHitScoreItemView>> hitScoreItem;  // indexed by ResultControl::NOTE_TYPE
    Ref<host::Text> totalScore;
    Ref<host::Clips> totalLight;  // highlights the total score once it has been counted up
    Ref<host::Clips> allComboAni, allPerfectAni, clearedAni;
    std::vector<Ref<host::SceneObject>> markerParticles;  // confetti, hidden after the last stamp's animation
};

}
