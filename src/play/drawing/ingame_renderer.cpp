/*
 * Builds the stage, prepares it for a song and updates it every frame. OnCreated cuts the sprite
 * sheets and creates the lanes; Load applies a session's setup and ends with Clear, which returns
 * the stage to its starting state. EndRender then advances the video, notes, gauges and effects,
 * and stops doing so while paused. Notes refer to sprites by their index in the batch's name list,
 * so the indices recorded by PrepareSprites must stay valid: later code replaces names in place.
 */
#include "play/drawing/ingame_renderer.h"

#include "host/canvas/sized.h"
#include "host/draw/art.h"
#include "host/layout/layout.h"
#include "play/drawing/cut_sheet.h"
#include "play/drawing/fan_sprite.h"

namespace velmorine {

using host::SceneObject, host::Vec2;

static constexpr int kFramesPerNote = 12;                      // frames in a note's animation, which lasts one beat
static constexpr Vec2 kFacePos{55, 200}, kFaceSize{170, 170};  // area of the face in an artist's portrait

void IngameRenderer::OnCreated() {
    PrepareSprites();
    MakeLanes();
}

// Cuts up the sprite sheets and lists the sprites for notes and lines. Must run before the widgets look up their
// sprites.
void IngameRenderer::PrepareSprites() {
    UIAtlas& atlas = *(atlas_ = &UIAtlas::FromFolder(NoteBatchSprite->Atlas));
    static constexpr struct {
        const char *sheet, *prefix;
        int columns, rows, first;
    } sheets[] = {
        {"notes_cyan", "notes_cyan_", 9, 4, 0},
        {"notes_purple", "notes_purple_", 9, 4, 0},
        {"notes_pink", "notes_pink_", 9, 4, 0},
        {"notes_gold", "notes_gold_", 9, 4, 0},
        {"notes_orange", "notes_orange_", 9, 4, 0},
        {"special_pink", "s1", 6, 2, 1},
        {"special_purple", "s2", 6, 2, 1},
        {"special_gold", "s3", 6, 2, 1},
        {"special_cyan", "s4", 6, 2, 1},
        {"special_green", "s5", 6, 2, 1},
        {"hud/gauge_green", "gauge_green_", 1, 6, 0},
        {"hud/gauge_red", "gauge_red_", 1, 6, 0},
        {"hud/gauge_cyan", "gauge_cyan_", 1, 6, 0},
        {"hud/gauge_purple", "gauge_purple_", 1, 6, 0},
        {"hud/gauge_pink", "gauge_pink_", 1, 6, 0},
        {"hud/gauge_gold", "gauge_gold_", 1, 6, 0},
        {"hud/gauge_orange", "gauge_orange_", 1, 6, 0},
        {"hud/combo_digits", "combo_", 5, 2, 0},
        {"hud/score_digits", "score_", 5, 2, 0},
    };
    // For example, the 9 by 4 sheet of cyan notes becomes notes_cyan_0 to notes_cyan_35, and
    // special_pink becomes s11 to s112, which is the prefix s1 followed by 1 to 12.
    for (auto& [sheet, prefix, columns, rows, first] : sheets) CutSheet(atlas, sheet, columns, rows, prefix, first);

    auto& names = NoteBatchSprite->SpriteNames;
    // Appends consecutively numbered names and returns the index of the first. Callers keep that
    // index, so nothing may be inserted before it or removed later.
    const auto addNames = [&](const std::string& prefix, int firstNumber, int count) {
        const int start = static_cast<int>(names.size());
        for (int i = 0; i < count; ++i) names.push_back(prefix + std::to_string(firstNumber + i));
        return start;
    };
    for (FeverFx* fever : FeverFxs) {
        // A sheet's 36 cells are three animations of 12 frames each. If NoteIndex is 0, the long
        // note's start begins at 12 and the long note itself at 24.
        fever->NoteIndex = addNames("notes_" + fever->color + "_", 0, 3 * kFramesPerNote);
        fever->LongStartIndex = fever->NoteIndex + kFramesPerNote;
        fever->LongNoteIndex = fever->LongStartIndex + kFramesPerNote;
    }
    // The line of a long note consists of three quads, each showing one row of its sprite.
    for (FeverFx* fever : FeverFxs) {
        // Counts UV sets, not names: each level adds three sets but a single name, so the two
        // lists grow at different rates.
        fever->LongLineIndex = static_cast<int>(LineBatchPolySprite->UVSets.size());
        LineBatchPolySprite->SpriteNames.push_back("line_" + fever->color);
        for (int row = 0; row < 3; ++row) {
            const int index = static_cast<int>(LineBatchPolySprite->SpriteNames.size()) - 1;
            const auto rowsUp = static_cast<float>(row);
            // The offsets are 34 and -2 for row 0, 18 and -18 for row 1, and 2 and -34 for row 2.
            // Rows are 16 apart, and the extra 2 keeps each quad's edges clear of the neighbouring
            // rows.
            LineBatchPolySprite->UVSets.push_back(
                {.Index = index, .yMinOffset = 32 - 16 * rowsUp + 2, .yMaxOffset = -16 * rowsUp - 2});
        }
    }
    GlowBatchPolySprite->UVSets = {{.Index = 0}};
    for (int slot = 0; slot < kCardsPerUnit; ++slot)
        SpecialNoteResources[slot].StartIndex = addNames("s" + std::to_string(slot + 1), 1, kFramesPerNote);
    for (size_t i = 0; i < Artists.size(); ++i) {
        host::Sprite face = host::GetArt(Artists[i]);
        // Converts pixels to UV units, as the portrait may occupy only part of its texture. If
        // 1000 pixels span 0.5, a pixel is 0.0005 and the face is 0.085 wide. The lower limit of 1
        // prevents a division by zero for a picture without a size.
        const Vec2 uvPerPixel = face.uv.size() * Vec2{1 / std::max(face.size.x, 1.f), 1 / std::max(face.size.y, 1.f)};
        const Vec2 uvMin = face.uv.min + kFacePos * uvPerPixel;
        face.uv = {uvMin, uvMin + kFaceSize * uvPerPixel}, face.size = kFaceSize;
        atlas.Add("face_" + std::to_string(i), face);
    }
    firstFace_ = addNames("face_", 0, static_cast<int>(Artists.size()));
    // Must directly follow the faces, because Load finds it at firstFace_ plus the number of
    // artists.
    names.push_back("hud/skill_score");  // a star, for special notes without an artist

    for (auto& name : atlas.GetListOfSprites()) {  // uploads all textures now, to avoid delays during the song
        const auto* sprite = atlas.GetSprite(name);
        if (sprite->picture.texture) sprite->picture.texture->GpuId();
    }
}

// Sets the lane on the object and its descendants. It leaves the corners alone, since
// UpdateCorners does nothing until the object is below an IngameRenderer.
static void AssignLane(SceneObject& object, int lane) {
    if (auto* sprite = object.Get<FanSprite>()) sprite->lane = static_cast<float>(lane);
    for (auto& child : object.children()) AssignLane(*child, lane);
}

void IngameRenderer::MakeLanes() {
    for (int i = 0; i < kLaneCount; ++i) {
        auto laneObject = host::LoadLayout("play/lanes/lane");
        AssignLane(*laneObject, i);
        // Taken before the object is moved into LaneRoot, which then owns the lane; laneObject is
        // empty afterwards.
        lanes_[i] = laneObject->Get<PlayLane>();
        const Point2f bottomPos = Field.Lanes.BottomCenPos[i];
        lanes_[i]->foot->box.pos = {bottomPos.x, bottomPos.y};
        LaneRoot->AddChild(std::move(laneObject));
        auto videoLine = host::LoadLayout("play/lanes/video_line");
        AssignLane(*videoLine, i);
        // Load expects child i of videoLines to belong to lane i.
        videoLines.gameObject->AddChild(std::move(videoLine));
    }
}

void IngameRenderer::Load(const PlaySession& session) {
    const PlaySetup& setup = session.Setup();
    const auto& layout = Field.LaneLayoutFor(session.Mode());
    const float scale = layout.noteScale;
    for (int i = 0; i < kLaneCount; ++i) {
        PlayLane& lane = *lanes_[i];
        // With a stride of 2, only lanes 0, 2, 4 and so on get a circle and a video line.
        lane.BottomCircleEff.SetActive(i % layout.stride == 0);
        videoLines.gameObject->children()[i]->SetActive(i % layout.stride == 0);
        lane.foot->box.scale = {scale, scale};
        for (const UICache* light : {&lane.TouchTrack, &lane.Guide}) {
            // The cast is unchecked, so the lane layout must use a FanSprite for both lights.
            // Their corners do not follow a change of width by themselves.
            auto& beam = static_cast<FanSprite&>(*light->sprite);
            beam.lanes = scale, beam.UpdateCorners();
        }
    }
    hasParticles_ = setup.flags.EnableRaveParticle, isHighQuality_ = setup.song.isHighQuality;
    HudBase.SetActive(setup.flags.EnableHud);
    CollectInfo.SetActive(setup.isCollectEvent && !setup.flags.IsSyncMode);
    const bool hasMission = setup.flags.EnableTopScore && setup.flags.EnableMission && setup.flags.IsLogin;
    SetTopMission(hasMission ? setup.missionValue : 0);

    cutins_.clear();
    for (int slot = 0; slot < kCardsPerUnit; ++slot) {
        const auto& card = setup.cards[slot];
        // An artist beyond the end of the list becomes -1, and any negative value means that the
        // card has no artist.
        const int artist = card && card->artist < std::ssize(Artists) ? card->artist : -1;
        const bool hasArtist = artist >= 0;
        // Without an artist, this is the index of the star that follows the faces.
        SpecialNoteResources[slot].face = firstFace_ + (hasArtist ? artist : static_cast<int>(Artists.size()));
        // Empty slots add nothing, so indices into cutins_ count cards, not slots: with only slots
        // 0 and 2 filled, the card in slot 2 has index 1.
        if (card) cutins_.push_back({hasArtist ? host::GetArt(Artists[artist]) : host::Sprite(), artist});
        SkillFxs[slot]->face.SetActive(hasArtist);
        if (hasArtist) SkillFxs[slot]->face.sprite->spriteName = "face_" + std::to_string(artist);
    }
    Clear(session);
}

void IngameRenderer::Clear(const PlaySession& session) {
    SetPaused(false);
    // Life starts full and the fever gauges start empty.
    for (size_t i = 0; i < FeverFxs.size(); ++i) FeverFxs[i]->Initialize(i == 0 ? 1 : 0);
    LifeGaugeEraseBack->object().SetActive(true);
    for (JudgeFx* judgeFx : Judges) judgeFx->Text.SetActive(false), judgeFx->Combo.SetActive(false);
    for (PlayLane* lane : lanes_) {
        lane->TouchTrack.SetActive(false), lane->Guide.SetActive(false);
        lane->Guide.widget->color.a = 0;
    }
    for (const UICache* effect : {&SpecialNoteSpeech, &HighQuality, &clearEffect, &GaugeSiren, &TopRaveBonusEffect})
        effect->SetActive(false);
    for (const UICache& particle : UltraRaveParticles) particle.SetActive(false);
    for (SkillFx* skillFx : SkillFxs) skillFx->object().SetActive(false);
    SkillNameFxObj->Clear();
    TopRaveBonus->SetValue(0), CollectNum->SetValue(0);
    SetTopScore(session.State().Score.CurrentScore());
    StopMissShake();
    // Must come after the Initialize calls above, which would take away the focus and glow that
    // this gives to the current level.
    RenderFeverAndLifeGaugeFirst();
}

static void SetClipsPaused(SceneObject& object, bool isPaused) {
    if (auto* clips = object.Get<host::Clips>()) clips->enabled = !isPaused;
    for (auto& child : object.children()) SetClipsPaused(*child, isPaused);
}

void IngameRenderer::SetPaused(bool isPaused) {
    // The exchange returns the previous state, so a repeated call does not walk the object tree
    // again.
    if (std::exchange(isPaused_, isPaused) == isPaused) return;
    SetClipsPaused(object(), isPaused);
    SkillNameFxObj->enabled = !isPaused;
}

// Scales a picture to cover the window, preserving its aspect ratio.
static void ScaleToCover(const UICache& picture, Vec2 windowSize) {
    const Vec2 size = picture.texture->mainTexture ? picture.texture->mainTexture->size() : Vec2{};
    // The larger ratio wins: a 1000x500 picture in a 1000x1000 window becomes 2000x1000 and
    // extends past the sides. Without a texture, the size stays as it was.
    if (size.x > 0 && size.y > 0)
        picture.gameObject->box.size = size * std::max(windowSize.x / size.x, windowSize.y / size.y);
}

// Needs an earlier Load or Clear, because RenderLights uses FeverFxSelected without a null check.
void IngameRenderer::EndRender(const PlaySession& session, const PlayClock& clock) {
    const Vec2 windowSize = host::SizeOf(object());
    ScaleToCover(BG, windowSize), ScaleToCover(video, windowSize);
    constexpr float stageWidth = 1480;  // the stage is only enlarged in wider windows
    // A window 1850 wide gives 1.25; at 1480 or less the scale stays 1.
    const float stageScale = std::max(windowSize.x / stageWidth, 1.f);
    bgBase.gameObject->box.scale = {stageScale, stageScale};
    for (const UICache& crowd : crowds) crowd.gameObject->box.scale.x = stageScale;
    // The sizes above are updated even while paused, so the backgrounds still follow a resized
    // window.
    if (isPaused_) return;
    RenderVideo();
    RenderNotes(session, clock);
    for (JudgeFx* judgeFx : Judges) judgeFx->Text.AnimationAutoHide(), judgeFx->Combo.AnimationAutoHide();
    SpecialNoteSpeech.AnimationAutoHide();
    for (const UICache& particle : UltraRaveParticles) particle.AnimationAutoHide();
    HighQuality.AnimationAutoHide();
    RenderTrack(session.Tracks());
    RenderGauges();
    for (int slot = 0; slot < kCardsPerUnit; ++slot)
        SkillFxs[slot]->Render(session.Skills().GetResultActiveTimeRate(slot));
    RenderTopScores();
    if (CollectInfo.IsActive()) CollectNum->SetValue(session.State().CollectEventItemCount);
    RenderMissShake();
    RenderParticles(), RenderLights();
}

// Moves the decorations with the beat.
void IngameRenderer::RenderSide(float beat01) {
    for (const UICache& decoration : Sides) {
        if (!decoration.animation || !decoration.defaultAnimState) continue;
        decoration.defaultAnimState->SetProgress(beat01);
        decoration.animation->Sample();
    }
}

void IngameRenderer::SetBackground(std::shared_ptr<const host::Texture> image, bool showsCrowd) {
    // Without an image the crowd is shown whatever showsCrowd says, together with the default
    // stage background.
    for (const UICache& crowd : crowds) crowd.SetActive(showsCrowd || !image);
    BG.SetActive(image != nullptr), bgBase.SetActive(!image);
    // Must stay last, because the lines above test the pointer that is moved away here. The same
    // holds for the texture in SetVideo.
    BG.texture->mainTexture = std::move(image);
}

void IngameRenderer::SetVideo(std::shared_ptr<const host::Texture> videoTexture) {
    // Only a video that was hidden starts transparent. Replacing the texture of a visible one
    // keeps its alpha, so this check must come before the video is activated.
    if (videoTexture && !video.IsActive()) video.widget->color.a = 0;
    video.SetActive(videoTexture != nullptr), stage.SetActive(true), bottomBar.SetActive(!videoTexture);
    videoLines.SetActive(videoTexture != nullptr);
    for (PlayLane* lane : lanes_) lane->track.SetActive(!videoTexture);
    video.texture->mainTexture = std::move(videoTexture);
}

// Fades in the video over the stage, then hides the stage.
void IngameRenderer::RenderVideo() {
    if (!video.IsActive()) return;
    float& alpha = video.widget->color.a;
    // Alpha grows by the elapsed seconds, so the fade lasts one second. Once it reaches 1, the
    // covered stage no longer needs to be drawn.
    alpha = std::min(alpha + static_cast<float>(host::Clock::delta), 1.f);
    stage.SetActive(alpha < 1);
}

void IngameRenderer::SetCutinPictures(std::vector<host::Sprite> pictures) {
    // Pictures are matched to cards by their order in cutins_. An entry without a texture keeps
    // the portrait chosen by Load.
    for (size_t i = 0; i < std::min(pictures.size(), cutins_.size()); ++i)
        if (pictures[i].texture) cutins_[i].picture = std::move(pictures[i]);
}

void IngameRenderer::SetCollectEventIcon(const host::Sprite& icon) {
    CollectIcon.texture->mainTexture = icon.texture, CollectIcon.texture->uvRect = icon.uv;
}

void IngameRenderer::SetupSpecialNoteAnimations(const IngameLoadingGemData& data) {
    for (auto& item : data.Items) {
        if (!item.isActive || item.slot < 0 || item.slot >= kCardsPerUnit) continue;
        const std::string spritePrefix = "s" + std::to_string(item.slot + 1);
        // Frame numbers count from 0 but sprite names from 1, so frame 4 in slot 2 becomes s35. An
        // animation with fewer than 12 frames is not used; the note then shows the first cell
        // throughout.
        for (int i = 0; i < kFramesPerNote; ++i)
            NoteBatchSprite->SpriteNames[SpecialNoteResources[item.slot].StartIndex + i] =
                spritePrefix + std::to_string(item.animation.size() >= kFramesPerNote ? item.animation[i] + 1 : 1);
    }
    NoteBatchSprite->ChangeSpriteNames();
}

}
