#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/drop_down.h"
#include "masterdata/tables/artists.h"
#include "shell/view.h"

namespace velmorine {

// Lets the player filter the card list by member or album, or show all cards.
class InvenCategoryView : public View {
public:
    // Artist carries the code of the selected member. Select: the drop-down was opened. Expand: it was closed by a
    // touch outside the list.
    enum class TouchEvent { Expand, All, Album, Artist, Select };
    void Initialize(const std::string& albumText, const std::string& allText) {
        album->SetText(albumText);
        artists_.clear(), select->options = {allText};
        for (const Artist& artist : ArtistDataWrapper::Map())
            artists_.push_back(artist.Code()), select->options.push_back(artist.Name());
    }
    void EnableSelectButton(bool isEnable) { select->SetUsable(isEnable); }
    void SelectAll() { select->Close(), select->SetWithoutNotifying(0); }
    void SelectAlbum() { select->Close(); }
    void SelectArtist(int16_t code) {
        const auto found = std::ranges::find(artists_, code);
        if (found != artists_.end()) select->Close(), select->SetWithoutNotifying(int(found - artists_.begin()) + 1);
    }

    static void VisitFields(auto& visit) {
        using T = InvenCategoryView;
        View::VisitFields(visit), visit("album", &T::album), visit("select", &T::select), visit("OnAlbum", &T::OnAlbum);
        visit("OnSelect", &T::OnSelect), visit("OnToggleChanged", &T::OnToggleChanged), visit("OnExpand", &T::OnExpand);
    }

private:
    void OnExpand() { DoEvent(TouchEvent::Expand); }
    void OnAlbum() { DoEvent(TouchEvent::Album); }
    void OnSelect() { DoEvent(TouchEvent::Select); }
    void OnToggleChanged() {
        if (select->selectedIndex() == 0) DoEvent(TouchEvent::All);
        else DoEvent(TouchEvent::Artist, {.number = double(artists_[size_t(select->selectedIndex()) - 1])});
    }

    Ref<ExpandButton> album;
    Ref<host::DropDown> select;
    std::vector<int16_t> artists_;  // member codes of the options after "all"
};

}
