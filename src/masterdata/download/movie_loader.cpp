/*
 * Turns a movie label into a file on the device, using a list that is fetched from the content
 * server and then kept in cachedMovies. Both public functions first wait for LoadMovieList(), then
 * look up the label and build the same DownloadPath from its entry, so the size check and the
 * download refer to the same file. ClearCache() makes the next call request the list again.
 */
#include "masterdata/download/movie_loader.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/cache_file.h"
#include "host/task/waits.h"
#include "masterdata/asset_control.h"
#include "masterdata/download/download_group.h"
#include "network/network_control.h"
#include "records/read_rows.h"

#include <algorithm>

namespace velmorine {
namespace {

struct Movie {
    std::string label, file, version;
    int64_t size = 0;
    static void VisitFields(auto& visit) {
        visit("label", &Movie::label), visit("file", &Movie::file), visit("version", &Movie::version),
            visit("size", &Movie::size);
    }
    // The name on the device comes from the label, not from `file`: "title_movie" is stored as
    // "title_movie.w.bytes" in the video folder.
    WWWFile::DownloadPath GetDownloadPath() const {
        return {WWWFile::TYPE::Bytes, AssetControl::ContentAddress() + file,
                AssetPathControl::PATH_FOLDER_VIDEO + label + ".w.bytes", version, false};
    }
};
using Movies = std::vector<Movie>;
std::optional<Movies> cachedMovies;

// Gives std::nullopt if there is no manifest address or the request fails with an error other than
// 404. Nothing is cached then, so the next call tries again. A list that can't be read is cached
// as an empty one.
host::Async<std::optional<Movies>> LoadMovieList() {
    if (cachedMovies || NetworkControl::ManifestAddress.empty()) co_return cachedMovies;
    const auto download = WWWFile::LoadFrom_Location(
        WWWFile::TYPE::Bytes, WWWFile::Location::CreateNet(AssetControl::ContentAddress() + "movies.json", true));
    co_await host::Until([&] { return download->IsDone; });
    if (download->IsSucceed) cachedMovies = ReadRows<Movie>("list of movies", download->Utf8()).value_or(Movies());
    else if (download->Error == "HTTP error 404")
        cachedMovies.emplace();  // the server has no list, so there are no movies
    co_return cachedMovies;
}

// The result points into `movies`, so callers must keep their copy of the list alive while they
// use it.
const Movie* FindMovie(const std::optional<Movies>& movies, const std::string& label) {
    if (!movies) return nullptr;
    const auto found = std::ranges::find(*movies, label, &Movie::label);
    return found == movies->end() ? nullptr : &*found;
}

}

host::Async<std::optional<int64_t>> MovieLoader::DownloadSize(std::string label) {
    const auto movies = co_await LoadMovieList();
    if (!movies) co_return std::nullopt;
    const Movie* movie = FindMovie(movies, label);
    co_return movie && !WWWFile::DownloadPathExists(movie->GetDownloadPath()) ? movie->size : 0;
}

host::Async<std::string> MovieLoader::Load(std::string label, std::function<void(float)> reportProgress) {
    const auto movies = co_await LoadMovieList();
    const Movie* movie = FindMovie(movies, label);
    if (!movie) co_return "";
    // Owned by the coroutine, so destroying the coroutine while it waits also cancels the
    // download.
    const DownloadGroup downloads(new WWWFileWaiting);
    const auto download = WWWFile::LoadFrom_File_or_Location(movie->GetDownloadPath(),
                                                             WWWFile::OPTION_SAVE_ONLY | WWWFile::OPTION_PROGRESS);
    downloads->Add(download);
    // Reports once per frame while the download is running. The final state isn't reported.
    for (; !download->IsDone; co_await host::NextFrame())
        if (reportProgress) reportProgress(download->Progress);
    co_return download->IsSucceed ? download->FilePath : "";
}

void MovieLoader::ClearCache() { cachedMovies.reset(); }

}
