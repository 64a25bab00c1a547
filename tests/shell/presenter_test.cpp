#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/shell_test.h"

namespace velmorine {
namespace {

using Presenters = PresenterFactory::Type;

struct Asking : IPresenter {
    struct Param : IPresenter::Param {
        std::string question;
        bool fails = false;
    };
    struct Result : IPresenter::Result {
        std::string question;
    };
    host::Routine Run() override {
        const auto param = GetParam<Param>();
        if (param.question.empty()) co_return;
        GetResult<Result>().question = param.question;
        if (param.fails) throw std::runtime_error(param.question);
        const auto answer = co_await Show<MessagePopup>("Popup_Notice_2Btn", {.message = param.question}, 22);
        Close(answer.isOk);
    }
};

}

struct PresenterTest : ShellTest {
    PresenterTest() { PresenterFactory::Register<Asking>(Presenters::Notice); }
    IPresenter::CompleteCallback Note() {
        return [this](const IPresenter::Result& result) {
            if (auto* more = dynamic_cast<const Asking::Result*>(&result)) reported += more->question + " ";
            reported += result.isOk ? "done " : "not done ";
        };
    }
    void Ask(Record param) {
        PresenterFactory::Open(Presenters::Notice, param, Note());
        player.Run(0.4);
    }
    std::string reported;
};

TEST_F(PresenterTest, ReportsResultOnce) {
    const LogListener log;
    Ask(Asking::Param{.question = "?"});
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    Ask(Asking::Param{.question = "?"});
    EXPECT_TRUE(player.Press("btnCancel"));
    player.Run(0.4);
    Ask({});
    Ask(Asking::Param{.question = "broken", .fails = true});
    EXPECT_EQ(reported, "? done ? not done not done broken not done ");
    PresenterFactory::Open(Presenters::Mileage, {}, Note());  // this presenter has no registered class
    EXPECT_TRUE(reported.ends_with("not done not done "));
}

TEST_F(PresenterTest, ContinuesAfterSceneAndIsSilentWhenAborted) {
    Ask(Asking::Param{.question = "?"});
    IPresenter* first = PresenterFactory::GetPresenter(Presenters::Notice);
    PresenterFactory::Clear();
    EXPECT_TRUE(first && !PresenterFactory::GetPresenter(Presenters::Notice));
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    EXPECT_EQ(reported, "? done ");

    Ask(Asking::Param{.question = "?"});
    Popup::CloseAll(true);
    player.Run(0.5);
    EXPECT_EQ(reported, "? done ");
}

TEST_F(PresenterTest, RoutineWaitsForResult) {
    player.scene.routines.Start([](std::string* reported) -> host::Routine {
        const auto result = co_await PresenterFactory::Run(Presenters::Notice, Asking::Param{.question = "?"});
        *reported = result.isOk ? "done" : "not done";
    }(&reported));
    player.Run(0.4);
    EXPECT_EQ(reported, "");
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    EXPECT_EQ(reported, "done");
}

TEST_F(PresenterTest, ListsMissingClasses) {
    const auto missing = PresenterFactory::UnregisteredTypes();
    EXPECT_EQ(missing.size(), 65u);
    EXPECT_EQ(missing.front(), "Tutorial");
    EXPECT_EQ(missing.back(), "MarathonEventRankingResult");
    EXPECT_EQ(std::ranges::count(missing, "Notice"), 0);
}

}
