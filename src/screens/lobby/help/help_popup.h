#pragma once
#include "engine_ext/widgets/accordion.h"
#include "host/canvas/list.h"
#include "shell/popup/popup.h"
#include "state/lobby/help_pages.h"

namespace velmorine {

// A help page: an image with text below it.
class HelpListItemView : public View {
public:
    void Refresh(const HelpEntry::Page& page);
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("image", &HelpListItemView::image),
            visit("description", &HelpListItemView::description);
    }

private:
    Ref<host::RawImage> image;
    Ref<host::Text> description;
};

// Shows a help entry's pages, stacked vertically.
class HelpListView : public View, host::ListSource {
public:
    void SetSlot(const std::vector<HelpEntry::Page>& pages);
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("list", &HelpListView::list), visit("measure", &HelpListView::measuringText);
    }

private:
    int GetNumberOfCells(host::List&) override { return int(pages_.size()); }
    float GetCellViewSize(host::List&, int dataIndex) override;
    host::SceneObject* GetCellView(host::List&, int dataIndex, int cellIndex) override;

    Ref<host::List> list;
    Ref<host::Text> measuringText;  // invisible; used to measure text height
    std::vector<HelpEntry::Page> pages_;
};

// The help screen, with a menu of expandable groups and the pages of the selected entry.
class HelpPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Help";
    struct Param : Popup::Param {
        int16_t selectCode = 0;
    };
    void SetSelectedCode(int16_t code);  // selects the entry in the menu; call Refresh() to show its pages
    void ResetToggle();                  // selects the first entry of each group
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("menu", &HelpPopup::menu), visit("pages", &HelpPopup::pages);
        visit("contentsTitle", &HelpPopup::contentsTitle);
    }

private:
    struct MenuEntry {
        int16_t code;
        Ref<host::Toggle> toggle;
    };
    struct Group {
        int16_t number;
        Ref<AccordionElement> section;
        Ref<host::SceneObject> arrow;
        std::vector<MenuEntry> entries;
        void RefreshArrow() const { arrow->box.angle = section->isOn() ? -90 : 0; }
    };
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void OnBack() override;
    Group MakeGroup(int16_t groupNumber);
    void OnParentMenu(const Group& group);
    void OnClickItem(int16_t code);

    Ref<host::SceneObject> menu;
    Ref<HelpListView> pages;
    Ref<host::Text> contentsTitle;
    std::vector<Group> groups_;
    int16_t selectedCode_ = 0;
};

}
