#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/drop_down.h"
#include "masterdata/tables/artists.h"
#include "shell/view.h"

namespace velmorine {

// Controls for filtering cards by member or album. Currently unused, because the inventory has CardSortPopup instead.
class InvenCategoryView : public View {
public:
    // Artist carries the code of the selected member. Select: the drop-down was opened. Expand: it was closed by a
    // touch outside the list.
    enum class TouchEvent { Expand, All, Album, Artist, Select };
    void Initialize(const std::string& albumText, const std::string& allText) {
        albumButton->SetText(albumText);
        artistCodes_.clear(), memberDropDown->options = {allText};
        for (const Artist& artist : ArtistDataWrapper::Map())
            artistCodes_.push_back(artist.Code()), memberDropDown->options.push_back(artist.Name());
    }
    void EnableSelectButton(bool isEnable) { memberDropDown->SetUsable(isEnable); }
    void SelectAll() { memberDropDown->Close(), memberDropDown->SetWithoutNotifying(0); }
    void SelectAlbum() { memberDropDown->Close(); }
    void SelectArtist(int16_t artistCode) {
        const auto it = std::ranges::find(artistCodes_, artistCode);
        if (it != artistCodes_.end())
            memberDropDown->Close(), memberDropDown->SetWithoutNotifying(int(it - artistCodes_.begin()) + 1);
    }

    static void VisitFields(auto& visit) {
        using Self = InvenCategoryView;
        View::VisitFields(visit), visit("album", &Self::albumButton), visit("select", &Self::memberDropDown),
            visit("OnAlbum", &Self::OnAlbum);
        visit("OnSelect", &Self::OnSelect), visit("OnToggleChanged", &Self::OnToggleChanged);
        visit("OnExpand", &Self::OnExpand);
    }

private:
    void OnExpand() { DoEvent(TouchEvent::Expand); }
    void OnAlbum() { DoEvent(TouchEvent::Album); }
    void OnSelect() { DoEvent(TouchEvent::Select); }
    void OnToggleChanged() {
        if (memberDropDown->selectedIndex() == 0) DoEvent(TouchEvent::All);
        else DoEvent(TouchEvent::Artist, {.number = double(artistCodes_[size_t(memberDropDown->selectedIndex()) - 1])});
    }

    Ref<ExpandButton> albumButton;
    Ref<host::DropDown> memberDropDown;
    std::vector<int16_t> artistCodes_;  // member codes of the options after "all"
};

}
