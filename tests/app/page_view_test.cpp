/*
 * Runs PageView against a local HTTP server whose pages are strings set by each test. The server
 * answers on its own thread, while the test thread drives the view: Until() updates it and
 * requests a picture between two checks of a condition. Messages, failures and hiding arrive
 * through callbacks, which append bracketed entries to one string that the tests search. Input
 * goes the other way, as text commands given to SendMessage(). Some tests also look at the
 * processes, sockets and open files of the web program, which runs as a child process of the test.
 */
#include "app/page_view.h"

#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "host/device/device.h"
#include "support/another_user.h"
#include "support/log_listener.h"
#include "support/patience.h"
#include "support/player.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/un.h>
#include <sys/wait.h>

#include <thread>

namespace velmorine {

// Gives web pages enough time to load even on a busy machine.
static const bool hasLongTimeouts = (PageView::drawTimeout = PageView::responseTimeout = timeoutSeconds * 1000, true);

// Tests the real web program with real pages.
struct PageViewTest : testing::Test {
    PageViewTest() {
        // The name of the page selects the behavior: ".zip" is sent as an archive, "nothing" has
        // no content, and "never" holds the request until the fixture is destroyed. A name that
        // isn't in the map gives an empty page.
        server.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string name = request.matches[1];
            response.set_content(pages[name], name.ends_with(".zip") ? "application/zip" : "text/html");
            if (name == "nothing") response.status = 204;
            while (name == "never" && !isStopping) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        });
        server.set_keep_alive_max_count(1);  // otherwise, an idle connection delays the shutdown
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~PageViewTest() override {
        while (!server.is_running()) std::this_thread::yield();  // before that, stop() has no effect
        // Must be set before the thread is joined, because a handler that serves "never" loops
        // until then and the server waits for its handlers.
        isStopping = true;
        server.stop();
        thread.join();
    }
    void SetUp() override {
        if (!WebProgram::isInstalled()) GTEST_SKIP() << "the program that renders web pages isn't installed";
    }

    std::string Address(const std::string& host) { return "http://" + host + ":" + std::to_string(port); }
    void Show(const std::string& page, const std::string& host = "localhost") {
        view.Show({.url = Address(host) + "/" + page,
                   .language = "ja",
                   .isOwn = true,
                   .onMessage = [this](auto& text, auto& origin) { events += "[" + origin + " " + text + "]"; },
                   .onFailed = [this](auto&) { events += "[failed]"; },
                   .onHidden = [this] { events += "[hidden]"; }});
    }
    bool Until(const std::function<bool()>& condition) {
        // The second function runs while the condition is false. It passes the current area each
        // time, so a test resizes the page just by changing the field.
        return WaitForCondition(condition, [this] {
            view.Update();
            picture = view.RequestPicture(area, 1);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        });
    }
    bool ReceivesEvent(const std::string& text) {
        // Searches everything since the last clear(), so an old entry also counts. Clear the
        // events first if the same text may have arrived before.
        const bool isReceived = Until([&] { return events.find(text) != events.npos; });
        EXPECT_TRUE(isReceived) << text << " is not in " << events;
        return isReceived;
    }

    LogListener log;
    Player player;  // provides an offscreen window
    httplib::Server server;
    std::thread thread;
    int port = 0;
    std::atomic<bool> isStopping = false;
    std::map<std::string, std::string> pages;
    PageView view;
    host::Rect area{{0, 0}, {400, 300}};
    std::shared_ptr<const host::Texture> picture;
    std::string events;
};

TEST_F(PageViewTest, DrawsPageAndForwardsInput) {
    // The page is higher than the view so that it can scroll, and the link is fixed at x = 200 so
    // that scrolling doesn't move it. The full stop after each message marks its end: "at 3."
    // isn't found in "at 37.".
    pages["a"] = R"(<body style="margin:0; background:#0f0; height:5000px"><input id=i style="width:100px">
        <a href="b" style="position:fixed; left:200px; top:0">next</a><script>
        const say = (text) => postMessage(text + '.');
        say(navigator.language);
        onresize = () => say('width ' + innerWidth), onscroll = () => say('at ' + scrollY);
        i.onfocus = () => say('here');
        i.oninput = () => say('typed ' + i.value);
        </script>)";
    pages["b"] = "the next one";
    Show("a");
    ASSERT_TRUE(Until([&] { return picture != nullptr; })) << log.lines;
    EXPECT_EQ(picture->size(), area.size());
    // Opaque green has the same value whether red or blue comes first. The last pixel is in a
    // corner, away from the input field and the link.
    EXPECT_EQ(picture->Read().pixels.back(), 0xFF00FF00);
    ReceivesEvent("ja.");
    area.max = {531, 287};
    ReceivesEvent("width 531.");
    EXPECT_TRUE(Until([&] { return picture->size() == area.size(); }));

    view.SendMessage("scroll 300 200 0 37"), ReceivesEvent("at 37.");
    view.SendMessage("scroll 300 200 0 -37"), ReceivesEvent("at 0.");
    // The input field starts in the top left corner and is 100 pixels wide, so this point is
    // inside it.
    view.SendMessage("down 20 10 0 0"), view.SendMessage("up 20 10 0 0"), ReceivesEvent("here.");
    // Composed text is provisional: the typed text after it must replace it, so the field then
    // contains "한" and not "ㅎ한".
    view.SendMessage("compose ㅎ"), ReceivesEvent("typed ㅎ.");
    view.SendMessage("type 한"), ReceivesEvent("typed 한.");
    // Touches the link 5 pixels to the right of its left edge, which opens page "b".
    view.SendMessage("down 205 10 0 0"), view.SendMessage("up 205 10 0 0");
    ReceivesEvent("[ lecb]");  // the page has loaded, and there is a previous one
    // The first visit to page "a" can have left the same entry that is expected after going back.
    events.clear();
    view.Back(), ReceivesEvent("[ le]");

    // The top-level domain "invalid" is reserved, so this name never resolves.
    Show("a", "nowhere.invalid"), ReceivesEvent("[failed]");
    EXPECT_FALSE(view.hasPicture());
}

TEST_F(PageViewTest, PromptAcceptsTypedText) {
    pages["a"] = "<body>a<script>setTimeout(() => postMessage('I am ' + prompt('Who?')), 50)</script>";
    SDL_StopTextInput();  // SDL enables text input at startup
    Show("a");
    // Text input was switched off above, so it becomes active only when the prompt opens. The
    // script stands still in prompt() until Return confirms the text.
    ASSERT_TRUE(Until([] { return SDL_IsTextInputActive(); }));
    view.SendMessage("type 미나"), view.SendMessage("key Return 0 0");
    ReceivesEvent("I am 미나");
    EXPECT_TRUE(Until([] { return !SDL_IsTextInputActive(); }));
}

TEST_F(PageViewTest, PagesCannotForgeMessagesOrReadFiles) {
    pages["own"] = "<script>parent.postMessage('I am own', '*')</script>";
    // The foreign page tries several ways to send a message as "localhost": through a frame that
    // really comes from there, with a made-up event, and by calling the engine's message handler
    // directly. Then it tries to read a local file and to navigate to it.
    pages["foreign"] = "<iframe src='" + Address("localhost") + R"(/own'></iframe><script>
        const forged = new MessageEvent('message', {data: 'forged', origin: ')" +
                       Address("localhost") + R"('});
        dispatchEvent(forged);
        window.webkit?.messageHandlers?.game?.postMessage('forged');
        fetch('file:///etc/passwd').then(() => postMessage('read a file'), () => postMessage('no file'));
        setTimeout(() => { open('file:///etc/passwd'), location = 'file:///etc/passwd'; }, 200);
        setTimeout(() => postMessage('the end'), 600);
        </script>)";
    Show("foreign", "127.0.0.1");
    // This message is sent 400 ms after the attempt to leave the page. It shows that the page is
    // still running, and it gives unwanted messages time to arrive before the checks below.
    ReceivesEvent("[" + Address("127.0.0.1") + " the end]");
    EXPECT_NE(events.find("[" + Address("127.0.0.1") + " no file]"), events.npos);
    EXPECT_EQ(events.find("forged"), events.npos) << events;
    EXPECT_EQ(events.find("[" + Address("127.0.0.1") + " I am own]"), events.npos) << events;
    EXPECT_EQ(events.find("read a file]"), events.npos) << events;
}

TEST_F(PageViewTest, OpensMailsAndFilesOutsideOncePerTouch) {
    std::vector<std::string> openedUrls;
    host::Device::onOpenUrl = [&](const std::string& url) { openedUrls.push_back(url); };
    // Clicks 30 mail links in a row, first from a timer without any touch, then from the click
    // handler of the button. The message 300 ms later leaves time for the links to be handled.
    pages["letters"] = R"(<body style="margin:0"><button id=b style="width:300px; height:200px">touch</button><script>
        const write = (who) => {
            for (let i = 0; i < 30; ++i) {
                const link = document.createElement('a');
                link.href = 'mailto:' + who + i, document.body.append(link), link.click();
            }
            setTimeout(() => postMessage(who + ' is done'), 300);
        };
        b.onclick = () => write('touch');
        setTimeout(() => write('nobody'), 50);
        </script>)";
    Show("letters"), ReceivesEvent("nobody is done");
    EXPECT_EQ(openedUrls.size(), 0);
    view.SendMessage("down 20 10 0 0"), view.SendMessage("up 20 10 0 0"), ReceivesEvent("touch is done");
    // One touch permits one link, so only the first of the 30 is opened.
    EXPECT_EQ(openedUrls, std::vector<std::string>{"mailto:touch0"});
    pages["a.zip"] = "PK";
    for (const char* name : {"a.zip", "nothing"}) {  // these open in the browser, even without a touch
        openedUrls.clear(), Show(name);
        EXPECT_TRUE(Until([&] { return openedUrls.size() == 1; })) << name;
    }
    host::Device::onOpenUrl = {};
}

TEST_F(PageViewTest, BlankPageOpensInBrowser) {
    std::string openedUrl;
    host::Device::onOpenUrl = [&](const std::string& url) { openedUrl = url; };
    // The timeout is static and was raised for slow machines. With 100 ms, the page that never
    // responds is soon considered blank. The old value must be restored for the other tests.
    const auto previousTimeout = std::exchange(PageView::drawTimeout, 100);
    Show("never");
    EXPECT_TRUE(Until([&] { return !openedUrl.empty(); })) << log.lines;
    EXPECT_FALSE(view.isInGame());
    openedUrl.clear();
    // The same page, but not requested by the player: it must be hidden without opening the
    // browser.
    view.Show(
        {.url = Address("localhost") + "/never", .isUnrequested = true, .onHidden = [this] { events = "[hidden]"; }});
    ReceivesEvent("[hidden]");
    EXPECT_EQ(openedUrl, "") << "the page was opened automatically";
    PageView::drawTimeout = previousTimeout, host::Device::onOpenUrl = {};
}

// A browser tab outlives the game. If it is reloaded, its URL is sent to whatever program uses the port by then.
TEST_F(PageViewTest, RemovesLoginFromAddressOfTab) {
    // Uses the real script from the assets. If it can't be read, the page has no game object, so
    // the expected message never arrives and the test fails.
    pages["game.js"] = io::Storage::ReadAllText(Folders::assets + "server/pages/game.js").value_or("");
    pages["a"] = R"(<script src="game.js"></script><script>
        postMessage(`${location.href} of ${game.parameters.get('req')}.`)</script>)";
    // The script must remove "req" and the "game" part from the visible address but keep "in" and
    // "news". The page can still read the removed value through game.parameters.
    Show("a?in=en&req=secret#news&game=127.0.0.1:1/key"), ReceivesEvent("/a?in=en#news of secret.");
}

TEST_F(PageViewTest, GameSurvivesFailuresOfWebProgram) {
    pages["a"] = "<body>a";
    // The endless loop starts shortly after loading, so this page can't react to anything when it
    // is hidden.
    pages["busy"] = "<body>busy<script>setTimeout(() => { for (;;); }, 50)</script>";
    Show("a"), ReceivesEvent("[ le]");
    ASSERT_TRUE(Until([&] { return view.hasPicture(); }));
    // In the shell that system() starts, PPID is the test process. This limits the search to its
    // own children, so a game that runs at the same time isn't affected.
    const auto isProgramRunning = [] { return std::system("pgrep -P $PPID velmorine_web >/dev/null") == 0; };
    EXPECT_TRUE(isProgramRunning());
    std::system("pkill -KILL -P $PPID velmorine_web");
    ReceivesEvent("[failed]");
    events.clear();
    Show("busy"), ReceivesEvent("[ le]");  // showing a page restarts the killed program
    view.Hide();
    events.clear();
    Show("a"), ReceivesEvent("[ le]");
    view.Hide();
    events.clear();
    std::system("pkill -KILL -P $PPID velmorine_web");
    siginfo_t childInfo;
    // Waits until the killed child has really ended. WNOWAIT leaves its exit status in place, so
    // the view can still collect it.
    waitid(P_ALL, 0, &childInfo, WEXITED | WNOWAIT);
    Show("a"), ReceivesEvent("[ le]");  // works even if the web program ended while no page was shown
    view.FreeResources();
    EXPECT_TRUE(isProgramRunning()) << "a page is still shown";
    // Resources are freed only while no page is shown, so the order of these two calls matters.
    view.Hide(), view.FreeResources();
    EXPECT_FALSE(isProgramRunning());
    EXPECT_EQ(events.find("hidden"), events.npos);
}

// Returns whether an X display accepts connections without a key. Empty if there is no such display, or if it doesn't
// belong to this test.
static std::optional<bool> IsDisplayOpen(int number) {
    const int display = socket(AF_UNIX, SOCK_STREAM, 0);
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    // The name starts after a zero byte, which on Linux denotes an abstract socket without a file.
    // Such names aren't terminated, so the address size must be exact: for display 7, the name has
    // 17 characters and the size is the offset of the path + 1 + 17.
    const int length = std::snprintf(address.sun_path + 1, 99, "/tmp/.X11-unix/X%d", number);
    const socklen_t addressSize = offsetof(sockaddr_un, sun_path) + 1 + length;
    ucred server{};
    socklen_t size = sizeof server;
    siginfo_t childInfo;
    // The first byte of an X server's reply is 1 if it accepts the connection. The 12 bytes of the
    // request include the terminator of the string literal. WNOWAIT and WNOHANG make waitid() a
    // mere check for a child process, which neither waits nor collects it.
    char response = 0;
    // The leader of the display server's process group must be a child process.
    const bool hasResponse = connect(display, reinterpret_cast<const sockaddr*>(&address), addressSize) == 0 &&
                             getsockopt(display, SOL_SOCKET, SO_PEERCRED, &server, &size) == 0 &&
                             waitid(P_PID, getpgid(server.pid), &childInfo, WEXITED | WNOHANG | WNOWAIT) == 0 &&
                             send(display, "l\0\x0B\0\0\0\0\0\0\0\0", 12, MSG_NOSIGNAL) == 12 &&
                             recv(display, &response, 1, 0) == 1;
    close(display);
    return hasResponse ? std::optional(response == 1) : std::nullopt;
}

// Anyone with access to the display could make the web engine load their own code.
TEST_F(PageViewTest, OtherUsersCannotAccessDisplay) {
    SKIP_UNLESS_ROOT();
    std::atomic<bool> isDrawn = false;
    int rejectedCount = 0, acceptedCount = 0;
    auto otherUser = AsAnotherUser([&] {
        // Exchanging the flag adds one more round after the page has been drawn: the round that
        // first sees isDrawn still runs, and the loop ends after it. Thus the displays are tried
        // at least once while the web program is surely running.
        for (bool isLast = false; !std::exchange(isLast, isDrawn);)
            for (int number = 0; number < 100; ++number)
                if (const auto isOpen = IsDisplayOpen(number)) ++(*isOpen ? acceptedCount : rejectedCount);
    });
    pages["a"] = "<body>a";
    Show("a");
    EXPECT_TRUE(Until([&] { return picture != nullptr; })) << log.lines;
    // The counters are plain integers, so they may be read only after the thread has been joined.
    isDrawn = true, otherUser.join();
    // Without a rejection, no display was found at all, and the next check would prove nothing.
    EXPECT_GT(rejectedCount, 0);
    EXPECT_EQ(acceptedCount, 0);
}

TEST_F(PageViewTest, PageProcessesInheritNoFilesOfGame) {
    pages["a"] = "<body>a";
    Show("a"), ReceivesEvent("[ le]");
    // The web program leads its own process group, so its process ID also selects the engine's
    // processes in that group. The links in /proc show what each open descriptor refers to.
    FILE* const list = popen(
        "for reader in $(pgrep -g $(pgrep -P $PPID velmorine_web) WebKitWeb); do"
        "  ls -l /proc/$reader/fd; done",
        "r");
    std::string files(1 << 16, 0);
    files.resize(fread(files.data(), 1, files.size(), list));
    pclose(list);
    // Shows that the list isn't empty; otherwise, the absence of the private files would mean
    // nothing.
    EXPECT_NE(files.find("socket:"), files.npos);
    for (const char* privateFile : {"memfd:page", "memfd:key"}) EXPECT_EQ(files.find(privateFile), files.npos) << files;
}

}
