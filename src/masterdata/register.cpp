/*
 * Makes the resource download popup available by name and its presenter by type, and adds the
 * table wrappers, URLsControl and InputControl to the contents registry. Code that looks up any of
 * these through the registries needs RegisterMasterdata() to have run first.
 */
#include "masterdata/register.h"

#include "basic/urls_control.h"
#include "host/layout/layout.h"
#include "masterdata/contents_registry.h"
#include "masterdata/download/resource_download.h"
#include "masterdata/player/user.h"
#include "masterdata/tables/artists.h"
#include "masterdata/tables/extra_resources.h"
#include "masterdata/tables/themes.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/input_control.h"

namespace velmorine {

void RegisterMasterdata() {
    host::Register<ResourceDownloadPopup>("ResourceDownloadPopup");
    PresenterFactory::Register<ResourceDownloadPresenter>(PresenterFactory::Type::ResourceDownload);
    ContentsRegistry::Add<URLsControl, ExtraResourceDataWrapper, ArtistDataWrapper, ThemeDataWrapper,
                          ProfileDataWrapper, NationDataWrapper, UserLevelDataWrapper, InputControl>();
}

}
