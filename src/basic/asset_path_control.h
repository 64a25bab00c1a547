#pragma once
#include "basic/paths/data_files.h"
#include "basic/paths/folders.h"
#include "basic/paths/sound_names.h"
#include "engine_ext/remote/download_path.h"

namespace velmorine {

// Lists the game's folders and file names, and converts media references from tables into download paths.
class AssetPathControl : public FolderPaths, public DataFiles, public SoundNames {
public:
    using DownloadPath = WWWFile::DownloadPath;
    using TYPE = WWWFile::TYPE;

    // Returns the download path of a media file. `urlOrCode` usually comes from a table row, and `filename` is that
    // row's code. `suffix` marks a variant, such as "_l".
    static DownloadPath ToPath(TYPE type, const std::string& urlOrCode, const std::string& folder,
                               const std::string& filename, const std::string& suffix, const std::string& ext);
    static DownloadPath ToImagePath(const std::string& urlOrCode, const std::string& folder,
                                    const std::string& filename, const std::string& suffix) {
        return ToPath(TYPE::Texture, urlOrCode, folder, filename, suffix, ".i.bytes");
    }
    static DownloadPath ToVideoPath(const std::string& urlOrCode, const std::string& folder,
                                    const std::string& filename, const std::string& suffix) {
        return ToPath(TYPE::Bytes, urlOrCode, folder, filename, suffix, ".w.bytes");
    }
    static DownloadPath ToSoundPath(const std::string& urlOrCode, const std::string& folder,
                                    const std::string& filename, const std::string& suffix) {
        return ToPath(TYPE::Bytes, urlOrCode, folder, filename, suffix, ".a.bytes");
    }
    static DownloadPath ToBinaryPath(const std::string& urlOrCode, const std::string& folder,
                                     const std::string& filename, const std::string& suffix) {
        return ToPath(TYPE::Bytes, urlOrCode, folder, filename, suffix, ".b.bytes");
    }
    static DownloadPath ToSeqPath(const std::string& urlOrCode, const std::string& folder, const std::string& filename,
                                  const std::string& suffix) {
        return ToPath(TYPE::Bytes, urlOrCode, folder, filename, suffix, ".seq");
    }

    // Whether the path belongs to a reference that couldn't be resolved. Such paths have a URL on `placeholderHost` and
    // can't be downloaded.
    static bool IsMissing(const DownloadPath& path);
    static inline std::string placeholderHost = "missing.velmorine.invalid";

    // Some media files have a version for each language: Korean, Japanese and English. These functions return the
    // reference and the file suffix for the player's language. All other languages use the English version.
    static const std::string& SelectByLanguage(const std::string& korean, const std::string& japanese,
                                               const std::string& english);
    static const char* LanguageSuffix();

    // Returns the URL of a variant of a PNG file, such as "x_kr.png" for "x.png". Returns an empty string for other
    // formats.
    static std::string ConvertImageURL(const std::string& urlOrCode, const std::string& suffix);

    static void EmptyFiles(const std::string& folder);  // deletes the files in a folder, but not in its subfolders
    static void EmptySoundDirectory() { EmptyFiles(PATH_FOLDER_SOUND); }
};

}
