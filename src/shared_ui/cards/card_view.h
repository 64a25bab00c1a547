#pragma once
#include "engine_ext/remote/www_managed.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shared_ui/cards/card_prism_view.h"

namespace velmorine {

class Card;

// Base class for cards of all sizes, with the image, grade frame, level, attribute and light effects.
class CardView : public View {
public:
    struct Param {
        int16_t code = 0;
        WWWFile::DownloadPath photoPath, signPath, gradePath;  // card image, signature, grade frame
        bool useGrade = true, isPrism = false;
        CardGrade grade = CardGrade::N;
        int level = 0;  // hidden if 0
        // Attributes of the card and of the selected song, and that song's code.
        int16_t attribute = -1, musicAttribute = -1, musicCode = 0;
    };

    bool SignVisible() const { return sign && sign->object().isSelfActive(); }
    void SetSignVisible(bool visible) {
        if (sign) sign->object().SetActive(visible);
    }

    bool GradeVisible() const { return grade->object().isSelfActive(); }
    void SetGradeVisible(bool visible) { grade->object().SetActive(visible); }
    bool PrismVisible() const, ParticleVisible() const;  // visibility of the moving light, and of the glitter
    void SetPrismVisible(bool visible), SetParticleVisible(bool visible);
    virtual void SetLevel(int newLevel, CardGrade grade, bool isCover);  // hidden if `newLevel` is 0

    static void VisitFields(auto& visit) {
        using Self = CardView;
        View::VisitFields(visit), visit("photo", &Self::photo), visit("sign", &Self::sign, true),
            visit("grade", &Self::grade);
        visit("gradeNone", &Self::gradeNone, true), visit("level", &Self::level);
        visit("particle", &Self::particle, true), visit("effects", &Self::effects);
        visit("attributeList", &Self::attributeList), visit("attributeFrame", &Self::attributeFrame, true);
        visit("specialEffectEvent", &Self::specialEffectEvent, true);
    }

protected:
    void ShowCard(const Param& param);
    void ShowPrism(bool isOn) { SetPrismVisible(isOn), SetParticleVisible(isOn); }
    void ShowEffects(CardGrade grade);  // only grades S and R have effects

    Ref<host::RawImage> photo, sign, grade;  // the object of `photo` can have a CardPrismView
    Ref<host::Image> gradeNone;              // plain frame, used if `grade` has no image
    Ref<host::Text> level;
    Ref<host::SceneObject> particle;                    // glitter on a prism card
    std::vector<Ref<host::SceneObject>> effects;        // for grade S at even indexes, for grade R at odd ones
    std::vector<Ref<host::SceneObject>> attributeList;  // indexed by attribute
    Ref<host::SceneObject> attributeFrame;              // shown if the selected song has the same attribute
    Ref<host::SceneObject> specialEffectEvent;          // only shown on cards in an active special effect event

private:
    struct ShownImage {
        std::string address;
        bool isLoading = false;
    };
    static void LoadImage(host::RawImage& image, const WWWFile::DownloadPath& path, ShownImage& shownImage,
                          WWWManaged::CdnTexture options = {});
    ShownImage shownPhoto_, shownSign_, shownGrade_;
    float prismStartFraction_ = 0;  // starting point of the light; varies, so that cards don't all move in sync
    CardGrade grade_{};
};

host::Color GradeColor(CardGrade grade);
void FillCardParam(CardView::Param& param, const Card& card);  // sets card and song data, but no images

}
