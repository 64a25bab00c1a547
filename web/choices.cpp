/*
 * Shows the options of a web page's drop-down field as a GTK list on an overlay above the page. A
 * background widget holds the list and a reference to the menu. Choosing a row or clicking outside
 * closes the menu, whose "close" signal destroys the background and returns the focus to the page.
 */
#include "choices.h"

#include <algorithm>

namespace velmorine::web {

void ShowChoices(GtkOverlay* overlay, WebKitOptionMenu* menu, const GdkRectangle& field) {
    GtkWidget* const background = gtk_event_box_new();  // covers the page: a click outside the list closes it
    GtkWidget* const scroller = gtk_scrolled_window_new(nullptr, nullptr);
    GtkWidget* const list = gtk_list_box_new();
    // Keeps the menu alive as long as the background, because the handlers below use the bare
    // pointer.
    g_object_set_data_full(G_OBJECT(background), "menu", g_object_ref(menu), g_object_unref);
    for (guint i = 0; i < webkit_option_menu_get_n_items(menu); ++i) {
        WebKitOptionMenuItem* const item = webkit_option_menu_get_item(menu, i);
        GtkWidget* const label = gtk_label_new(webkit_option_menu_item_get_label(item));
        g_object_set(label, "xalign", 0.f, "margin", 8, nullptr);
        gtk_list_box_insert(GTK_LIST_BOX(list), label, -1);
        // The list wraps the label in a row. Rows are appended in menu order, so a row's index is
        // also its item's index, which `choose` relies on.
        GtkListBoxRow* const row = gtk_list_box_get_row_at_index(GTK_LIST_BOX(list), i);
        const bool isUsable = webkit_option_menu_item_is_enabled(item) && !webkit_option_menu_item_is_group_label(item);
        gtk_widget_set_sensitive(GTK_WIDGET(row), isUsable);
        if (webkit_option_menu_item_is_selected(item)) gtk_list_box_select_row(GTK_LIST_BOX(list), row);
    }

    const int height = gtk_widget_get_allocated_height(GTK_WIDGET(overlay));
    // The list goes where there is more room, and below if both are equal. With a height of 720
    // and a field at 600 that is 30 high, 90 are left below and 600 above, so it opens upwards
    // with a bottom margin of 120.
    const int below = height - field.y - field.height, availableHeight = std::max(below, field.y);
    const bool isBelow = below >= availableHeight;
    gtk_scrolled_window_set_policy(GTK_SCROLLED_WINDOW(scroller), GTK_POLICY_NEVER, GTK_POLICY_AUTOMATIC);
    g_object_set(scroller, "propagate-natural-height", true, "max-content-height", availableHeight, "width-request",
                 field.width, "halign", GTK_ALIGN_START, "margin-start", field.x, "valign",
                 isBelow ? GTK_ALIGN_START : GTK_ALIGN_END, isBelow ? "margin-top" : "margin-bottom",
                 isBelow ? field.y + field.height : height - field.y, nullptr);

    const auto choose = [](GtkListBox*, GtkListBoxRow* row, WebKitOptionMenu* menu) {
        webkit_option_menu_activate_item(menu, gtk_list_box_row_get_index(row));
        webkit_option_menu_close(menu);
    };
    g_signal_connect(list, "row-activated", GCallback(+choose), menu);
    const auto closeOutside = [](GtkWidget* background, GdkEvent* touch, WebKitOptionMenu* menu) -> gboolean {
        // Clicks on the list can bubble up to here too, but they come from another window and
        // mustn't close it.
        if (touch->any.window == gtk_widget_get_window(background)) webkit_option_menu_close(menu);
        return true;
    };
    g_signal_connect(background, "button-press-event", GCallback(+closeOutside), menu);
    // Also covers a menu that is closed from elsewhere. The connection ends with the background,
    // so it can't be destroyed twice.
    g_signal_connect_object(menu, "close", GCallback(gtk_widget_destroy), background, G_CONNECT_SWAPPED);
    GtkWidget* const page = gtk_bin_get_child(GTK_BIN(overlay));
    g_signal_connect_object(background, "destroy", GCallback(gtk_widget_grab_focus), page, G_CONNECT_SWAPPED);

    gtk_container_add(GTK_CONTAINER(scroller), list);
    gtk_container_add(GTK_CONTAINER(background), scroller);
    gtk_overlay_add_overlay(overlay, background);
    gtk_widget_show_all(background);
    // Focus comes last, because the widgets must be in the window and shown to receive it.
    GtkListBoxRow* const selected = gtk_list_box_get_selected_row(GTK_LIST_BOX(list));
    gtk_widget_grab_focus(selected ? GTK_WIDGET(selected) : list);
}

}
