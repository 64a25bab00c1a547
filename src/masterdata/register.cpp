#include "masterdata/register.h"

#include "host/layout/layout.h"
#include "masterdata/download/resource_download.h"
#include "masterdata/preload_control.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

void RegisterMasterdata() {
    host::Register<ResourceDownloadPopup>("ResourceDownloadPopup");
    SceneControl::OnSceneChange.Add(&PreloadControl::Clear);
    PresenterFactory::Register<ResourceDownloadPresenter>(PresenterFactory::Type::ResourceDownload);
}

}
