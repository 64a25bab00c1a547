/*
 * Opens the registered contents one after another, in the order of registration, and closes them
 * in reverse. Opening is spread over frames and reports the opened fraction.
 */
#include "basic/version_control.h"
#include "foundation/log.h"
#include "host/task/waits.h"
#include "masterdata/configuration.h"
#include "masterdata/contents_registry.h"
#include "masterdata/opening/steps.h"

#include <algorithm>

namespace velmorine {

// `functionSignature` ends with the type, such as "[T = velmorine::CardDataWrapper]".
std::string ShortTypeName(std::string_view functionSignature) {
    // Cuts off the text up to "T = ", then the namespace and the closing bracket, leaving
    // "CardDataWrapper". Without a colon, the unsigned arithmetic wraps around and still fits:
    // "int]" gives "int".
    const std::string_view type = functionSignature.substr(functionSignature.rfind("T = ") + 4);
    return std::string(type.substr(type.rfind(':') + 1, type.size() - type.rfind(':') - 2));
}

// False means "not ready yet", and the caller tries again in the next frame. An exception
// therefore returns true, or the loop would never end.
static bool OpenOrSkip(const ContentsRegistry::Content& content) try {
    return !content.open || content.open();
} catch (const std::exception& error) {
    Log("can't open {}: {}", content.name, error.what());
    return true;
}

host::Async<bool> opening::OpenContents(ProgressCallback reportProgress) {
    ConfigureTunables();
    if (VersionControl::IsLessVersion) co_return false;
    // A copy, because the registry may change while this coroutine waits between frames.
    const auto contents = ContentsRegistry::contents;
    float openedCount = 0;
    for (FrameBudget frameBudget; auto& content : contents) {
        while (!OpenOrSkip(content)) co_await host::NextFrame();
        reportProgress(++openedCount / contents.size());
        if (frameBudget.IsUsedUp()) co_await host::NextFrame();
    }
    co_return true;
}

void ContentsRegistry::Add(Content content) {
    // The first content with a name wins; later ones are ignored.
    if (!std::ranges::count(contents, content.name, &Content::name)) contents.push_back(std::move(content));
}

void ContentsRegistry::Close() {
    for (auto content = contents.rbegin(); content != contents.rend(); ++content) content->close();
}

}
