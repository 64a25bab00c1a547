/*
 * Builds the list from GTK widgets as an extra layer on the overlay: an event box over the page, a
 * scroller next to the field and a list box inside it. Row i stands for menu item i, so a row's
 * index is enough to activate the right option. Choosing a row or clicking outside asks the option
 * menu to close; its "close" signal destroys the layer, which in turn gives the focus back to the
 * page.
 */
#include "drop_down_list.h"

#include <algorithm>

namespace velmorine::web {

void ShowDropDownList(GtkOverlay* overlay, WebKitOptionMenu* optionMenu, const GdkRectangle& fieldArea) {
    GtkWidget* const background = gtk_event_box_new();  // covers the page so that clicking outside closes the list
    GtkWidget* const scroller = gtk_scrolled_window_new(nullptr, nullptr);
    GtkWidget* const list = gtk_list_box_new();
    // Keeps the menu alive as long as the layer, since the handlers below hold only a plain
    // pointer to it.
    g_object_set_data_full(G_OBJECT(background), "menu", g_object_ref(optionMenu), g_object_unref);
    for (guint i = 0; i < webkit_option_menu_get_n_items(optionMenu); ++i) {
        WebKitOptionMenuItem* const item = webkit_option_menu_get_item(optionMenu, i);
        GtkWidget* const label = gtk_label_new(webkit_option_menu_item_get_label(item));
        g_object_set(label, "xalign", 0.f, "margin", 8, nullptr);
        gtk_list_box_insert(GTK_LIST_BOX(list), label, -1);
        GtkListBoxRow* const row = gtk_list_box_get_row_at_index(GTK_LIST_BOX(list), i);
        const bool isUsable = webkit_option_menu_item_is_enabled(item) && !webkit_option_menu_item_is_group_label(item);
        gtk_widget_set_sensitive(GTK_WIDGET(row), isUsable);
        if (webkit_option_menu_item_is_selected(item)) gtk_list_box_select_row(GTK_LIST_BOX(list), row);
    }

    const int overlayHeight = gtk_widget_get_allocated_height(GTK_WIDGET(overlay));
    const int heightBelow = overlayHeight - fieldArea.y - fieldArea.height,
              availableHeight = std::max(heightBelow, fieldArea.y);
    // Example: with an overlay 600 high and a field at y = 400 that is 30 high, 170 pixels remain
    // below and 400 above. The list then opens upwards with a bottom margin of 200, so it ends at
    // the field's top edge. On a tie, it opens below.
    const bool opensBelow = heightBelow >= availableHeight;
    gtk_scrolled_window_set_policy(GTK_SCROLLED_WINDOW(scroller), GTK_POLICY_NEVER, GTK_POLICY_AUTOMATIC);
    g_object_set(scroller, "propagate-natural-height", true, "max-content-height", availableHeight, "width-request",
                 fieldArea.width, "halign", GTK_ALIGN_START, "margin-start", fieldArea.x, "valign",
                 opensBelow ? GTK_ALIGN_START : GTK_ALIGN_END, opensBelow ? "margin-top" : "margin-bottom",
                 opensBelow ? fieldArea.y + fieldArea.height : overlayHeight - fieldArea.y, nullptr);

    const auto chooseOption = [](GtkListBox*, GtkListBoxRow* row, WebKitOptionMenu* optionMenu) {
        webkit_option_menu_activate_item(optionMenu, gtk_list_box_row_get_index(row));
        webkit_option_menu_close(optionMenu);
    };
    g_signal_connect(list, "row-activated", GCallback(+chooseOption), optionMenu);
    const auto closeOnOutsideClick = [](GtkWidget* background, GdkEvent* click,
                                        WebKitOptionMenu* optionMenu) -> gboolean {
        // Clicks inside the list can bubble up to here as well, but they carry another GDK window
        // and so don't close it.
        if (click->any.window == gtk_widget_get_window(background)) webkit_option_menu_close(optionMenu);
        return true;
    };
    g_signal_connect(background, "button-press-event", GCallback(+closeOnOutsideClick), optionMenu);
    g_signal_connect_object(optionMenu, "close", GCallback(gtk_widget_destroy), background, G_CONNECT_SWAPPED);
    GtkWidget* const page = gtk_bin_get_child(GTK_BIN(overlay));
    g_signal_connect_object(background, "destroy", GCallback(gtk_widget_grab_focus), page, G_CONNECT_SWAPPED);

    gtk_container_add(GTK_CONTAINER(scroller), list);
    gtk_container_add(GTK_CONTAINER(background), scroller);
    gtk_overlay_add_overlay(overlay, background);
    gtk_widget_show_all(background);
    // This has to come last, because a widget can take the focus only once it is inside a window.
    GtkListBoxRow* const selectedRow = gtk_list_box_get_selected_row(GTK_LIST_BOX(list));
    gtk_widget_grab_focus(selectedRow ? GTK_WIDGET(selectedRow) : list);
}

}
