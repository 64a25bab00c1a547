#pragma once
#include "engine_ext/remote/www_managed.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shared_ui/cards/card_prism_view.h"

namespace velmorine {

class Card;

// What all cards show, whatever their size: the picture, the frame of its grade, its level and attribute, and what
// shines on it.
class CardView : public View {
public:
    struct Param {
        int16_t code = 0;
        WWWFile::DownloadPath photoPath, signPath, gradePath;  // the picture, a signature on it, its grade's frame
        bool useGrade = true, isPrism = false;
        CardGrade grade = CardGrade::N;
        int level = 0;                                               // 0 does not show
        int16_t attribute = -1, musicAttribute = -1, musicCode = 0;  // the card's, and those of the selected song
    };

    bool SignVisible() const { return sign && sign->object().activeSelf(); }
    void SetSignVisible(bool visible) {
        if (sign) sign->object().SetActive(visible);
    }

    bool GradeVisible() const { return grade->object().activeSelf(); }
    void SetGradeVisible(bool visible) { grade->object().SetActive(visible); }
    bool PrismVisible() const, ParticleVisible() const;  // its light, and what glitters on it
    void SetPrismVisible(bool visible), SetParticleVisible(bool visible);
    virtual void SetLevel(int value, CardGrade grade, bool isCover);  // 0 does not show

    static void Fields(auto& f) {
        using T = CardView;
        View::Fields(f), f("photo", &T::photo), f("sign", &T::sign, true), f("grade", &T::grade);
        f("gradeNone", &T::gradeNone, true), f("level", &T::level), f("particle", &T::particle, true);
        f("effects", &T::effects), f("attributeList", &T::attributeList), f("attributeFrame", &T::attributeFrame, true);
        f("specialEffectEvent", &T::specialEffectEvent, true);
    }

protected:
    void ShowCard(const Param& param);
    void ShowPrism(bool isOn) { SetPrismVisible(isOn), SetParticleVisible(isOn); }
    void ShowEffects(CardGrade grade);  // only S and R have some

    Ref<host::RawImage> photo, sign, grade;  // a CardPrismView stands beside the photo
    Ref<host::Image> gradeNone;              // a plain frame, where there is none of the grade
    Ref<host::Text> level;
    Ref<host::SceneObject> particle;                    // glitters on a prism
    std::vector<Ref<host::SceneObject>> effects;        // of S, of R, and so on in turn
    std::vector<Ref<host::SceneObject>> attributeList;  // by attribute
    Ref<host::SceneObject> attributeFrame;              // the song has the same one
    Ref<host::SceneObject> specialEffectEvent;          // an event makes it stronger

private:
    struct Picture {
        std::string address;
        bool isLoading = false;
    };
    static void Load(host::RawImage& image, const WWWFile::DownloadPath& path, Picture& shown,
                     WWWManaged::CdnTexture how = {});
    Picture shownPhoto_, shownSign_, shownGrade_;
    float prismFrom_ = 0;  // where its light begins: not all are in step
    CardGrade grade_{};
};

host::Color GradeColor(CardGrade grade);
void FillCardParam(CardView::Param& param, const Card& card);  // without its pictures

}
