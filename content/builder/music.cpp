#include "songs/piece.h"
#include "songs/render.h"
#include "sound/mix.h"

#include <algorithm>

// Renders all music from scores: the songs, the menu music and the calibration music.
namespace velmorine::content {

namespace {

// In LUFS. Songs leave headroom for tap sounds. Menu music is louder because the game usually plays it at a lower
// volume.
constexpr double songLoudness = -19, menuLoudness = -16;

// Returns the first chorus of a song, which plays as a preview when the song is selected.
Sound CutPreview(const Score& score, const Sound& song) {
    const auto chorus = std::ranges::find(score.sections, "chorus1", &Section::name);
    if (chorus == score.sections.end())
        throw std::runtime_error("the song needs a section called chorus1, which is used as the preview");
    const auto sampleAt = [&](int tick) { return size_t((leadInSeconds + score.ToSeconds(tick)) * sampleRate); };
    Sound preview = song.Slice(sampleAt(chorus->tick), sampleAt(chorus->tick + chorus->bars * ticksPerBar));
    // Previews need no headroom for tap sounds, so they can be louder than the songs.
    preview.ApplyGain(DecibelsToGain(menuLoudness - songLoudness));
    LimitPeaks(preview, -1.2);
    FadeOut(preview, 2);
    return preview;
}

void AddMusicJob(BuildContext& context, const std::string& scorePath, const std::string& outputFolder,
                 double loudness) {
    const Piece piece = ReadPiece(context, scorePath);
    context.jobs.push_back(
        {.name = piece.name, .inputs = piece.inputs, .settings = {}, .createFiles = [=]() -> std::vector<File> {
             return {{outputFolder + piece.name + ".a.bytes", EncodeOgg(RenderScore(piece.score, loudness), 0.5)}};
         }});
}

}

void PlanMusic(BuildContext& context) {
    for (auto& piece : ReadSongs(context)) {
        const double quality = piece.isHighQuality ? 0.9 : 0.5;
        context.jobs.push_back({.name = piece.name,
                                .inputs = piece.inputs,
                                .settings = piece.isHighQuality ? "high quality" : "",
                                .createFiles = [=]() -> std::vector<File> {
                                    const Sound song = RenderScore(piece.score, songLoudness);
                                    const Sound preview = CutPreview(piece.score, song);
                                    return {{"songs/" + piece.name + ".a.bytes", EncodeOgg(song, quality)},
                                            {"songs/" + piece.name + "_preview.a.bytes", EncodeOgg(preview, 0.3)}};
                                }});
    }
    for (auto& path : context.FindFiles("content/music", ".score"))
        AddMusicJob(context, path, "new_bgm/", menuLoudness);
    AddMusicJob(context, "content/sync/sync.score", "sync/", songLoudness);
}

}
