/*
 * Maps paths in the persistent or cache folder to the same relative path in the assets folder.
 */
#include "engine_ext/built_in_path.h"

#include "foundation/folders.h"
#include "foundation/text/uri.h"

namespace velmorine::EngineExtension {

std::string ToBuiltInPath(const std::string& filePath) {
    // Paths already in the assets folder stay unchanged, so converting twice does no harm.
    if (filePath.find(Folders::assets) != filePath.npos) return filePath;
    for (const std::string& folder : {Folders::persistent, Folders::cache})
        if (const size_t folderPosition = filePath.find(folder); folderPosition != filePath.npos)
            return Folders::assets + filePath.substr(folderPosition + folder.size());
    return "";
}

std::string ToBuiltInUrl(const std::string& filePath) { return MakeFileUri::Rebuild(ToBuiltInPath(filePath)); }

}
