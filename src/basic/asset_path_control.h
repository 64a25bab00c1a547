#pragma once
#include "basic/paths/data_files.h"
#include "basic/paths/folders.h"
#include "basic/paths/sound_names.h"
#include "engine_ext/remote/download_path.h"

namespace velmorine {

// All places and file names of the game's own, and the way from a media reference to a file.
class AssetPathControl : public FolderPaths, public DataFiles, public SoundNames {
public:
    using DownloadPath = WWWFile::DownloadPath;
    using TYPE = WWWFile::TYPE;

    // `url` is the reference as the row has it, `filename` the row's code, `suffix` a variant such as "_l".
    static DownloadPath ToPath(TYPE type, const std::string& url, const std::string& folder,
                               const std::string& filename, const std::string& suffix, const std::string& ext);
    static DownloadPath ToImagePath(const std::string& url, const std::string& folder, const std::string& filename,
                                    const std::string& suffix) {
        return ToPath(TYPE::Texture, url, folder, filename, suffix, ".i.bytes");
    }
    static DownloadPath ToVideoPath(const std::string& url, const std::string& folder, const std::string& filename,
                                    const std::string& suffix) {
        return ToPath(TYPE::Bytes, url, folder, filename, suffix, ".w.bytes");
    }
    static DownloadPath ToSoundPath(const std::string& url, const std::string& folder, const std::string& filename,
                                    const std::string& suffix) {
        return ToPath(TYPE::Bytes, url, folder, filename, suffix, ".a.bytes");
    }
    static DownloadPath ToBinaryPath(const std::string& url, const std::string& folder, const std::string& filename,
                                     const std::string& suffix) {
        return ToPath(TYPE::Bytes, url, folder, filename, suffix, ".b.bytes");
    }
    static DownloadPath ToSeqPath(const std::string& url, const std::string& folder, const std::string& filename,
                                  const std::string& suffix) {
        return ToPath(TYPE::Bytes, url, folder, filename, suffix, ".seq");
    }

    // A reference that leads nowhere has an address all the same. Such a file is neither registered, counted nor
    // fetched.
    static bool IsMissing(const DownloadPath& path);
    static inline std::string missingHost = "missing.velmorine.invalid";

    // Media come in Korean and Japanese, and in English for all others: the reference and the suffix for the chosen
    // one.
    static const std::string& OfLanguage(const std::string& korean, const std::string& japanese,
                                         const std::string& english);
    static const char* LanguageSuffix();

    // The address of a variant of a PNG picture, "x.png" as "x_kr.png"; empty for other pictures.
    static std::string ConvertImageURL(const std::string& url, const std::string& suffix);

    static void EmptyFiles(const std::string& path);  // what lies in inner folders stays
    static void EmptySoundDirectory() { EmptyFiles(PATH_FOLDER_SOUND); }
};

}
