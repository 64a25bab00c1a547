/*
 * Shows the image that a link names in a popup and can then follow a second link. LoadImage
 * chooses between a plain download and a cache file, and ShowFullImage waits for its callback
 * behind the loading indicator. The popup also opens when loading failed, just without an image.
 * If the player confirms and there is a next link, the result is what that link reports; otherwise
 * it is the popup's own answer.
 */
#include "basic/asset_path_control.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"
#include "shared_ui/links/hosts.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/full_image_popup.h"

namespace velmorine {

// The image is only cached if the link specifies a file name and the image's URL has a query, which serves as its
// version.
static WWWFile::Result LoadImage(const DeepLink& link, WWWFile::OnResultCallback onLoaded) {
    using namespace WWWFile;
    const std::string url = link["imageurl"];
    const auto versionText = UriQuery::ExtractQueryText(url);
    const Version version = versionText ? Version(*versionText) : std::nullopt;
    const std::string imageFolder = AssetPathControl::PATH_FOLDER_IMAGE + "fullpop/";
    // Without `file`, or if PathInside yields no path for the name, the image comes straight from
    // `url`.
    const auto cachePath = link.Has("file") ? PathInside(imageFolder, link["file"] + ".i.bytes") : std::nullopt;
    if (!cachePath)
        return LoadFrom_Location(TYPE::Texture, Location::CreateNet(url, !version), OPTION_AUTO_DELETE, ORDER::Foremost,
                                 std::move(onLoaded));
    return LoadFrom_File_or_Location(TYPE::Texture, *cachePath, version, Location::CreateAuto(*cachePath, url, version),
                                     OPTION_AUTO_DELETE, ORDER::Foremost, std::move(onLoaded));
}

host::Async<LinkResult> ShowFullImage(DeepLink link) {
    // Only http and https images are accepted; for others no popup opens and the link's callback
    // stays silent.
    if (!DeepLink(link["imageurl"]).IsWebPage()) co_return std::nullopt;
    LoadingIndicator::Active();
    Answer<WWWFile::Result> loadedImage;
    LoadImage(link, loadedImage.MakeCallback());
    const WWWFile::Result image = co_await loadedImage;
    LoadingIndicator::Complete();

    FullImagePopup::Param param;
    if (image && image->IsSucceed) param.image = image->Texture;
    // Exactly one of the two flags is set: an image doubles as the OK button, and without one the
    // close button is used.
    param.btnOkIsImage = bool(param.image), param.useBtnClose = !param.image;
    const bool isOk = (co_await Show<FullImagePopup>("Popup_Full_Image", param)).isOk;
    const std::string nextLink = link["link"];
    if (!isOk || nextLink.empty()) co_return isOk;
    Answer<LinkResult> isLinkOpened;
    UriExecuteControl::OpenUri(
        nextLink, [setLinkOpened = isLinkOpened.MakeCallback()](bool isOpened) { setLinkOpened(isOpened); });
    co_return co_await isLinkOpened;
}

}
