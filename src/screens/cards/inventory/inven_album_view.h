#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

class InvenAlbumView : public View {
public:
    void Refresh(const WWWFile::DownloadPath& albumPath, const std::string& albumName);
    void ResetPosition();  // centres the cover and the name as a group

    static void VisitFields(auto& visit) {
        using Self = InvenAlbumView;
        View::VisitFields(visit), visit("jacket", &Self::albumImage), visit("name", &Self::name),
            visit("padding", &Self::padding);
        visit("below", &Self::alignedObject, true);
    }

private:
    Ref<host::RawImage> albumImage;
    Ref<FlowTitle> name;                   // scrolls if it is too long
    Ref<host::SceneObject> alignedObject;  // optional object, aligned with the start of the name
    float padding = 8;
};

}
