/*
 * Creates presenters on demand and keeps one per type. Register() stores a factory function; the
 * first Open() of a type calls it and caches the presenter, and later calls reuse that object
 * until Clear(). Run() wraps Open() for coroutines by awaiting the callback's result.
 */
#include "shell/presenter/presenter_factory.h"

#include <array>
#include <map>

namespace velmorine {
namespace {

using Type = PresenterFactory::Type;

auto& Factories() {
    // Created on first use, so Register() also works while other files' static objects are being
    // initialized.
    static std::map<Type, std::function<std::shared_ptr<IPresenter>()>> factories;
    return factories;
}
std::map<Type, std::shared_ptr<IPresenter>> cacheMap;

// Returns the name of a presenter type, such as "Exit".
template <Type type> std::string_view PresenterTypeName() {
    // The text ends like `Type::Exit]`, which leaves "Exit". A number without an enumerator ends
    // like `Type)45]`, which leaves "45".
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_suffix(1);
    return name.substr(name.find_last_of(":)") + 1);
}

template <int... numbers> auto PresenterTypeNames(std::integer_sequence<int, numbers...>) {
    return std::array{PresenterTypeName<Type(numbers)>()...};
}

}

void PresenterFactory::Register(Type type, Factory factory) { Factories()[type] = std::move(factory); }

std::vector<std::string> PresenterFactory::UnregisteredTypes() {
    // Relies on MarathonEventRankingResult being the last type; one added after it would not be
    // checked.
    static const auto names =
        PresenterTypeNames(std::make_integer_sequence<int, int(Type::MarathonEventRankingResult) + 1>());
    std::vector<std::string> unregisteredNames;
    // Skips gaps in the enum, such as 45, whose names start with a digit.
    for (size_t i = 0; i < names.size(); ++i)
        if (!std::isdigit(names[i][0]) && !Factories().contains(Type(i))) unregisteredNames.emplace_back(names[i]);
    return unregisteredNames;
}

IPresenter* PresenterFactory::GetPresenter(Type type) {
    auto found = cacheMap.find(type);
    return found == cacheMap.end() ? nullptr : found->second.get();
}

void PresenterFactory::Open(Type type, Record param, IPresenter::CompleteCallback callback) {
    auto foundFactory = Factories().find(type);
    if (foundFactory == Factories().end()) {
        if (callback) callback({});
        return;
    }
    auto& cachedPresenter = cacheMap[type];
    if (!cachedPresenter) cachedPresenter = foundFactory->second();
    // A copy, because the presenter may change the scene, which clears the cache.
    const auto presenter = cachedPresenter;
    presenter->Open(std::move(param), std::move(callback));
}

host::Async<IPresenter::Result> PresenterFactory::Run(Type type, Record param) {
    Answer<IPresenter::Result> answer;
    Open(type, std::move(param), answer.MakeCallback());
    co_return co_await answer;
}

void PresenterFactory::Clear() { cacheMap.clear(); }

}
