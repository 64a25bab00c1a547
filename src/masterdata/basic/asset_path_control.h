#pragma once
#include "masterdata/basic/paths/data_files.h"
#include "masterdata/basic/paths/folders.h"
#include "masterdata/basic/paths/sound_names.h"

#include <optional>

namespace velmorine {

// A file that master data refer to: where it comes from, and where it is kept.
struct MediaFile {
    enum class Type { Bytes, Texture } type = Type::Bytes;
    std::string url;
    std::string filePath;                // empty: it is not kept
    std::optional<std::string> version;  // the address's query
    bool isMissing = false;              // the reference leads nowhere: it is neither counted nor fetched
};

// All places and file names of the game's own, and the way from a media reference to a file.
class AssetPathControl : public FolderPaths, public DataFiles, public SoundNames {
public:
    using Type = MediaFile::Type;

    // `url` is the reference as the row has it, `filename` the row's code, `suffix` a variant such as "_l".
    static MediaFile ToPath(Type type, const std::string& url, const std::string& folder, const std::string& filename,
                            const std::string& suffix, const std::string& ext);
    static MediaFile ToImagePath(const std::string& url, const std::string& folder, const std::string& filename,
                                 const std::string& suffix) {
        return ToPath(Type::Texture, url, folder, filename, suffix, ".i.bytes");
    }
    static MediaFile ToVideoPath(const std::string& url, const std::string& folder, const std::string& filename,
                                 const std::string& suffix) {
        return ToPath(Type::Bytes, url, folder, filename, suffix, ".w.bytes");
    }
    static MediaFile ToSoundPath(const std::string& url, const std::string& folder, const std::string& filename,
                                 const std::string& suffix) {
        return ToPath(Type::Bytes, url, folder, filename, suffix, ".a.bytes");
    }
    static MediaFile ToBinaryPath(const std::string& url, const std::string& folder, const std::string& filename,
                                  const std::string& suffix) {
        return ToPath(Type::Bytes, url, folder, filename, suffix, ".b.bytes");
    }
    static MediaFile ToSeqPath(const std::string& url, const std::string& folder, const std::string& filename,
                               const std::string& suffix) {
        return ToPath(Type::Bytes, url, folder, filename, suffix, ".seq");
    }

    // Media come in Korean and Japanese, and in English for all others: the reference and the suffix for the chosen
    // one.
    static const std::string& OfLanguage(const std::string& korean, const std::string& japanese,
                                         const std::string& english);
    static const char* LanguageSuffix();

    // The address of a variant of a PNG picture, "x.png" as "x_kr.png"; empty for other pictures.
    static std::string ConvertImageURL(const std::string& url, const std::string& suffix);

    static void EmptyFiles(const std::string& path);  // what lies in inner folders stays
    static void EmptySoundDirectory() { EmptyFiles(PATH_FOLDER_SOUND); }

    static inline std::string missingHost = "missing.velmorine.invalid";  // of addresses that lead nowhere
};

}
