#include "masterdata/register.h"

#include "host/layout/layout.h"
#include "masterdata/download/resource_download.h"
#include "shell/presenter/presenter_factory.h"

namespace velmorine {

void RegisterMasterdata() {
    host::Register<ResourceDownloadPopup>("ResourceDownloadPopup");
    PresenterFactory::Register<ResourceDownloadPresenter>(PresenterFactory::Type::ResourceDownload);
}

}
