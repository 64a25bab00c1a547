#include "page.h"

#include "drop_down_list.h"
#include "game.h"
#include "input_method.h"

#include <fmt/core.h>

#include <utility>

namespace velmorine::web {

static constexpr const char* blankPage = "about:blank";
// Background colours of pages. They are opaque, because transparent ones would slow down scrolling.
static constexpr GdkRGBA darkBackground{0.08, 0.07, 0.17, 1}, whiteBackground{1, 1, 1, 1};

// Runs `handler` whenever `object` emits the signal. `handler` receives the signal's arguments, followed by the page.
template <class Handler>
static void ConnectSignal(gpointer object, const char* signalName, Handler handler, Page* page) {
    g_signal_connect(object, signalName, GCallback(+handler), page);
}

Page::Page() : webContext_(webkit_web_context_new_ephemeral()), navigationGate_(webContext_) {
    settings_ = webkit_settings_new();
    webkit_settings_set_hardware_acceleration_policy(settings_, WEBKIT_HARDWARE_ACCELERATION_POLICY_NEVER);
    webkit_settings_set_user_agent_with_application_details(settings_, "Velmorine", "1");
    webkit_settings_set_enable_smooth_scrolling(settings_, false);  // would add a delay; the game has its own momentum
    userContentManager_ = webkit_user_content_manager_new();
    gtk_style_context_add_provider_for_screen(gdk_screen_get_default(), GTK_STYLE_PROVIDER(styleProvider_),
                                              GTK_STYLE_PROVIDER_PRIORITY_USER);
    const auto onClipboardChange = [](GtkClipboard* clipboard, GdkEvent*, Page*) {
        const auto sendText = [](GtkClipboard*, const char* text, gpointer) {
            if (text) SendToGame(std::string("copied ") + text);
        };
        gtk_clipboard_request_text(clipboard, sendText, nullptr);
    };
    ConnectSignal(gtk_clipboard_get(GDK_SELECTION_CLIPBOARD), "owner-change", onClipboardChange, this);
    ForwardPageMessages();
    CreateView();
}

// Lets pages send text to the game with postMessage(text). The script runs in a separate world that pages can't access,
// so they can't fake the origin that is sent along.
void Page::ForwardPageMessages() {
    constexpr const char* scriptWorld = "game";
    constexpr const char* script =
        "addEventListener('message', (e) => e.isTrusted && typeof e.data == 'string' && e.data.length < 65536 &&"
        "  webkit.messageHandlers.game.postMessage(e.origin + ' ' + e.data))";
    webkit_user_content_manager_register_script_message_handler_in_world(userContentManager_, "game", scriptWorld);
    webkit_user_content_manager_add_script(
        userContentManager_,
        webkit_user_script_new_for_world(script, WEBKIT_USER_CONTENT_INJECT_TOP_FRAME,
                                         WEBKIT_USER_SCRIPT_INJECT_AT_DOCUMENT_START, scriptWorld, nullptr, nullptr));
    const auto onMessage = [](WebKitUserContentManager*, WebKitJavascriptResult* result, Page*) {
        char* const text = jsc_value_to_string(webkit_javascript_result_get_js_value(result));
        SendToGame(std::string("message ") + text);
        g_free(text);
    };
    ConnectSignal(userContentManager_, "script-message-received::game", onMessage, this);
}

void Page::CreateView() {
    window_ = gtk_window_new(GTK_WINDOW_POPUP);
    view_ = WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "web-context", webContext_, "settings", settings_,
                                         "user-content-manager", userContentManager_, nullptr));
    webkit_web_view_set_input_method_context(view_, CreateInputMethod());
    webkit_web_view_set_background_color(view_, &darkBackground);
    ConnectSignals();

    GtkWidget* const overlay = gtk_overlay_new();  // shows drop-down lists on top of the page
    gtk_container_add(GTK_CONTAINER(overlay), GTK_WIDGET(view_));
    gtk_container_add(GTK_CONTAINER(window_), overlay);
    sharedFrame.AttachTo(window_);
    ApplySizeAndZoom();
    gtk_widget_show_all(window_);

    gtk_widget_grab_focus(GTK_WIDGET(view_));
    GdkEvent* const focusEvent = gdk_event_new(GDK_FOCUS_CHANGE);  // without this event, pages show no text cursor
    focusEvent->focus_change.window = GDK_WINDOW(g_object_ref(gtk_widget_get_window(window_)));
    focusEvent->focus_change.in = true;
    gtk_widget_send_focus_change(GTK_WIDGET(view_), focusEvent);
    gdk_event_free(focusEvent);
    webkit_web_view_load_uri(view_, blankPage);
}

void Page::ConnectSignals() {
    ConnectSignal(
        view_, "load-changed", [](WebKitWebView*, WebKitLoadEvent event, Page* page) { page->ReportLoadEvent(event); },
        this);
    const auto onLoadFailed = [](WebKitWebView*, WebKitLoadEvent, char* url, GError* error, Page* page) -> gboolean {
        if (g_error_matches(error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE))
            page->navigationGate_.ReportRefusalIfBlank();
        else if (!g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED))
            page->ReportFailure(url);
        return true;  // prevents WebKit's own error page
    };
    ConnectSignal(view_, "load-failed", onLoadFailed, this);
    const auto onProcessEnded = [](WebKitWebView* view, WebKitWebProcessTerminationReason, Page* page) {
        page->ReportFailure(webkit_web_view_get_uri(view) ?: "");
    };
    ConnectSignal(view_, "web-process-terminated", onProcessEnded, this);

    navigationGate_.AttachTo(view_);
    const auto openInSameView = [](WebKitWebView* view, WebKitNavigationAction* action, Page*) -> GtkWidget* {
        // Open the link here instead of in a new window.
        webkit_web_view_load_request(view, webkit_navigation_action_get_request(action));
        return nullptr;
    };
    ConnectSignal(view_, "create", openInSameView, this);
    const auto onOptionMenu = [](WebKitWebView* view, WebKitOptionMenu* menu, GdkEvent*, GdkRectangle* field,
                                 Page*) -> gboolean {
        ShowDropDownList(GTK_OVERLAY(gtk_widget_get_parent(GTK_WIDGET(view))), menu, *field);
        return true;
    };
    ConnectSignal(view_, "show-option-menu", onOptionMenu, this);
    // Text fields in dialogs aren't part of the page, so their focus is reported here. The input method reports the
    // focus of fields in the page.
    const auto onFocusLeaving = [](GtkWindow* window, GtkWidget*, Page*) {
        if (GTK_IS_ENTRY(gtk_window_get_focus(window))) SendToGame("typed");
    };
    ConnectSignal(window_, "set-focus", onFocusLeaving, this);
    const auto onFocusEntered = [](GtkWindow*, GtkWidget* field, Page*) {
        if (GTK_IS_ENTRY(field)) SendToGame("typing");
    };
    g_signal_connect_after(window_, "set-focus", GCallback(+onFocusEntered), this);
    const auto rejectFileChooser = [](WebKitWebView*, WebKitFileChooserRequest* request, Page*) -> gboolean {
        webkit_file_chooser_request_cancel(request);
        return true;
    };
    ConnectSignal(view_, "run-file-chooser", rejectFileChooser, this);
    const auto ignoreSignal = [](WebKitWebView*) -> gboolean { return true; };
    for (const char* signalName : {"context-menu", "print"})
        g_signal_connect(view_, signalName, GCallback(+ignoreSignal), nullptr);
}

void Page::Show(const std::string& url, const std::string& language, bool isOwnPage) {
    if (isShown_) Hide();
    SendToGame("shown");
    if (!navigationGate_.TryAllowPage(url, isOwnPage)) return SendToGame("refused");
    isShown_ = true, isOwnPage_ = isOwnPage;
    const char* const languages[] = {language.c_str(), nullptr};
    webkit_web_context_set_preferred_languages(webContext_, languages);
    // Use the game's font. It contains hardly any emoji, so most come from a colour emoji font. With some other fonts,
    // more emoji would appear in black.
    const char* const fontFamily = language == "ja" ? "Noto Sans CJK JP" : "Noto Sans CJK KR";
    webkit_settings_set_default_font_family(settings_, fontFamily);
    webkit_settings_set_sans_serif_font_family(settings_, fontFamily);
    webkit_web_view_load_uri(view_, url.c_str());
}

void Page::Hide() {
    isShown_ = hasFailed_ = sharedFrame.isEnabled = false;
    webkit_web_view_terminate_web_process(view_);  // otherwise a busy page could keep running
    gtk_widget_destroy(window_);
    sharedFrame.Reset();
    CreateView();
}

void Page::Back() { webkit_web_view_go_back(view_); }

void Page::ReportLoadEvent(WebKitLoadEvent loadEvent) {
    if (!isShown_ || g_str_equal(webkit_web_view_get_uri(view_) ?: "", blankPage)) return;
    if (loadEvent == WEBKIT_LOAD_STARTED) hasFailed_ = false, SendToGame("message  ls");
    if (loadEvent == WEBKIT_LOAD_COMMITTED) {
        sharedFrame.isEnabled = true;
        webkit_web_view_set_background_color(view_, isOwnPage_ ? &darkBackground : &whiteBackground);
    }
    if (loadEvent != WEBKIT_LOAD_FINISHED || hasFailed_) return;
    const auto* previousPage = webkit_back_forward_list_get_nth_item(webkit_web_view_get_back_forward_list(view_), -2);
    SendToGame(previousPage ? "message  lecb" : "message  le");  // skips the blank page at the start of the history
}

void Page::ReportFailure(const std::string& url) {
    hasFailed_ = true;
    if (isShown_) SendToGame("failed " + url);
}

void Page::Resize(int width, int height, double zoom) {
    width_ = width, height_ = height, zoom_ = zoom;
    sharedFrame.Resize(width, height);
    ApplySizeAndZoom();
}

void Page::ApplySizeAndZoom() {
    gtk_widget_set_size_request(GTK_WIDGET(view_), width_, height_);
    gtk_window_resize(GTK_WINDOW(window_), width_, height_);
    webkit_web_view_set_zoom_level(view_, zoom_);
    // Scale the text of dialogs and drop-down lists like the page.
    const std::string style = fmt::format("* {{ font-size: {}px; }}", int(15 * zoom_));
    gtk_css_provider_load_from_data(styleProvider_, style.c_str(), -1, nullptr);
}

}
