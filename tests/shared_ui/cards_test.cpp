/*
 * Tests which parts the small and large card views show, and which signature images are preloaded.
 * The fixture serves pictures from a local server and fills the master data with three cards, one
 * member and one set of frames. Tests open a view from its layout, refresh it with parameters
 * built from a card, and run the player for a moment so that the pictures can arrive before the
 * parts are checked.
 */
#include "host/draw/picture.h"
#include "host/layout/bind.h"
#include "masterdata/preload_control.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_small_view.h"
#include "shared_ui/shared_ui_test.h"
#include "state/cards/card.h"
#include "support/loopback_server.h"

namespace velmorine {

// Three cards: 0 is normal, 1 is signed, and 2 is a prism card. The member's signature is a separate image. The frame
// for grade B can't be loaded.
struct CardsTest : SharedUiTest, LoopbackServer {
    CardsTest() {
        const auto png = host::EncodePng({2, 1, {0xFFFF00FF, 0xFF00FFFF}});
        // The picture's bytes are sent in reverse order, because the game expects them so. The
        // handler answers each path but `/lost` with the same picture, so the tests tell images
        // apart by address and not by content.
        server.Get("/(.*)", [image = std::string(png.rbegin(), png.rend())](auto& request, auto& response) {
            if (request.path == "/lost") response.status = 404;
            else response.set_content(image, "image/png");
        });
        Start();
        ThemeTypeData frames;
        // Grades without an address here, such as N, have no frame picture to load, while B has
        // one that fails. Both must end in the plain frame.
        frames.gradeC = frames.gradeS = Url("/frame?1"), frames.gradeB = Url("/lost?1");
        std::vector<CardData> cards(3);
        // The index serves as both code and type, which is why tests can pick a card's kind by its
        // number.
        for (int16_t i = 0; i < 3; ++i) {
            cards[i].code = i, cards[i].type = CardType(i);
            cards[i].cardImageSmall = cards[i].cardImageLarge = Url("/card?1");
        }
        ArtistData artist;
        artist.nameImage = Url("/name?1");
        network::Storage<int16_t, ArtistData>::Open({artist}, "Asset");
        network::Storage<int16_t, ThemeTypeData>::Open({frames}, "Asset");
        network::Storage<int16_t, CardData>::Open(std::move(cards), "Asset");
        ArtistDataWrapper::Open(), ThemeTypeDataWrapper::Open(), CardDataWrapper::Open();
        Artist& member = *ArtistDataWrapper::GetData(0);
        // The small and large signatures have different addresses, so that the preload test can
        // tell which size was fetched.
        member.SignImageSmallPath = PicturePath("/small?1"), member.SignImageLargePath = PicturePath("/large?1");
    }
    ~CardsTest() override {
        // The wrappers are closed in the reverse order of opening. The preload list and the
        // download cache are emptied too, so that no picture is left for the next test.
        CardDataWrapper::Close(), ThemeTypeDataWrapper::Close(), ArtistDataWrapper::Close();
        PreloadControl::Clear(), WWWFile::Terminate();
    }

    WWWFile::DownloadPath PicturePath(const std::string& path) const { return {WWWFile::TYPE::Texture, Url(path)}; }
    // Adds the layout to the scene, which then owns it, and returns its component of type T. The
    // layout must contain that component, as the pointer is dereferenced unchecked.
    template <class T> T& Open(const std::string& layout) {
        return *player.scene.root.Find("content")->AddChild(host::LoadLayout("cards/" + layout)).Get<T>();
    }
};

TEST_F(CardsTest, ShowsFrameSignatureAndGlitter) {
    auto& view = Open<CardSmallView>("small_card");
    const struct {
        int card;
        CardGrade grade;
        bool useGrade;
        const char* expectedParts;
    } cases[] = {
        {0, CardGrade::C, true, "frame "},
        {1, CardGrade::B, true, "plain frame, signature "},
        {2, CardGrade::C, true, "frame signature glitter "},
        {0, CardGrade::N, true, "plain frame, "},
        {2, CardGrade::C, false, "signature glitter "},
    };
    // One view is used for all cases, so a refresh must also hide what the previous case showed.
    // For example, the last case expects no frame right after the plain frame of the case before.
    for (auto& [card, grade, useGrade, expectedParts] : cases) {
        view.Refresh(GetCardSmallParam(*CardDataWrapper::GetData(card), grade, useGrade));
        player.Run(0.5);
        const auto isActive = [&](const char* part) { return view.object().Find(part)->isActive(); };
        // For card 1 with grade B the frame's address answers 404, so `gradeNone` is active, and
        // the signed card adds its signature: "plain frame, signature ".
        std::string visibleParts = isActive("gradeNone") ? "plain frame, " : isActive("grade") ? "frame " : "";
        if (view.SignVisible()) visibleParts += "signature ";
        if (isActive("particle")) visibleParts += "glitter ";
        EXPECT_EQ(visibleParts, expectedParts);
    }
}

TEST_F(CardsTest, PartsChangeWithoutRefresh) {
    auto& view = Open<CardSmallView>("small_card");
    view.Refresh(GetCardSmallParam(*CardDataWrapper::GetData(2), CardGrade::S, true));
    const auto& level = *view.object().Find("level")->Get<host::Text>();
    const auto& photo = *view.object().Find("photo")->Get<host::RawImage>();
    EXPECT_TRUE(view.GradeVisible() && view.PrismVisible() && view.ParticleVisible());
    view.SetGradeVisible(false), view.SetPrismVisible(false), view.SetParticleVisible(false);
    EXPECT_FALSE(view.GradeVisible() || view.PrismVisible() || view.ParticleVisible());
    view.GrayedCard(true);
    EXPECT_LT(photo.color.r, 0.5f);
    view.GrayedCard(false);
    EXPECT_EQ(photo.color, host::Color());
    view.SetLevel(7, CardGrade::R, true);
    EXPECT_EQ(level.text, "Lv.7");
    // The colour is copied because `level` is a reference and changes with the next call. The
    // third argument must give a darker outline when true.
    const host::Color coveredOutline = level.outline;
    view.SetLevel(7, CardGrade::R, false);
    EXPECT_LT(coveredOutline.r, level.outline.r);
    view.SetLevel(0, CardGrade::R, false);
    EXPECT_FALSE(level.object().isActive());

    auto& largeView = Open<CardLargeView>("large_card");
    largeView.Refresh(GetCardLargeParam(*CardDataWrapper::GetData(0), CardGrade::S, 1, 20, false));
    largeView.SetLevel(5, CardGrade::S, false);
    // The first 20 belongs to the size tag and the second is the level limit, which must stay
    // although SetLevel isn't given it.
    EXPECT_EQ(largeView.object().Find("level")->Get<host::Text>()->text, "Lv.5<size=20> / 20</size>");
}

TEST_F(CardsTest, NameOutlineHasGradeColour) {
    auto& view = Open<CardLargeView>("large_card");
    auto outline = std::make_unique<host::SceneObject>();  // the game's own layout has no outline, so the test adds one
    auto& image = outline->Add<host::RawImage>();
    ASSERT_TRUE(host::TryBindToField(view.object().AddChild(std::move(outline)), "artistNameStroke"));
    auto param = GetCardLargeParam(*CardDataWrapper::GetData(0), CardGrade::S, 1, 20, false);
    // The second pass uses the same image without an outline path, so a picture left from the
    // first pass must be switched off.
    for (const bool hasOutline : {true, false}) {
        param.nameStrokePath = hasOutline ? PicturePath("/outline?1") : WWWFile::DownloadPath();
        view.Refresh(param);
        // Straight after a refresh the outline must be hidden, even if one will be shown once it
        // has loaded.
        EXPECT_FALSE(image.enabled);
        player.Run(0.5);
        EXPECT_EQ(image.enabled, hasOutline);
        EXPECT_EQ(image.color, GradeColor(CardGrade::S));
        // Card 0 is a normal card. The small view shows no signature for it, but the large view
        // does.
        EXPECT_TRUE(view.SignVisible());
    }
}

TEST_F(CardsTest, OnlyHighGradesAreAnimated) {
    // Grade N is expected to be animated as well, while A isn't.
    for (auto [grade, isAnimated] : {std::pair(CardGrade::A, false), {CardGrade::S, true}, {CardGrade::N, true}})
        EXPECT_EQ(GetCardLargeParam(*CardDataWrapper::GetData(0), grade, 1, 20, true).isAnimation, isAnimated);
}

TEST_F(CardsTest, PreloadsSignatures) {
    // As a mere design at grade C, signed card 1 must not fetch the signature, but prism card 2
    // must. An owned card fetches it even when it is the normal card 0.
    for (auto [code, isOwned, isReady] : {std::tuple(1, false, false), {2, false, true}, {0, true, true}})
        for (const bool isLarge : {false, true}) {
            const CardDesign& design = *CardDataWrapper::GetData(code);
            if (isOwned) Card({.card = design.Code()}).Preload("cards", isLarge);
            else if (isLarge) design.PreloadLarge("cards", CardGrade::C);
            else design.PreloadSmall("cards", CardGrade::C);
            player.scene.routines.Start(PreloadControl::PreloadTexture("cards"));
            player.Run(0.5);
            EXPECT_EQ(WWWFile::LoadFrom_Ram(Url(isLarge ? "/large?1" : "/small?1"))->IsSucceed, isReady) << code;
            // Without this, the signature fetched for card 2 would still be in memory and card 0
            // would pass without preloading anything.
            PreloadControl::Clear(), WWWFile::RemoveRamCacheAll();
        }
}

}
