/*
 * Checks that a presenter's outcome reaches whoever opened it, either through a callback given to
 * PresenterFactory::Open or through a co_await on PresenterFactory::Run. The presenter defined
 * here copies its question into its result, shows a popup and closes with the answer of the
 * pressed button. The fixture appends each reported result to one string, so a missing, repeated
 * or misplaced report changes the text that the tests compare.
 */
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/shell_test.h"

namespace velmorine {
namespace {

using Presenters = PresenterFactory::Type;

struct QuestionPresenter : IPresenter {
    struct Param : IPresenter::Param {
        std::string question;
        bool fails = false;
    };
    struct Result : IPresenter::Result {
        std::string question;
    };
    host::Routine Run() override {
        const auto param = GetParam<Param>();
        // Leaves before GetResult<Result>() is called, so the cast in RecordResult fails and the
        // callback adds just "not done ".
        if (param.question.empty()) co_return;
        // Filled before the throw and the popup, so a failed run still reports its question:
        // "broken not done ".
        GetResult<Result>().question = param.question;
        if (param.fails) throw std::runtime_error(param.question);
        const auto answer = co_await Show<MessagePopup>("Popup_Notice_2Btn", {.message = param.question}, 22);
        Close(answer.isOk);
    }
};

}

struct PresenterTest : ShellTest {
    PresenterTest() { PresenterFactory::Register<QuestionPresenter>(Presenters::Notice); }
    IPresenter::CompleteCallback RecordResult() {
        return [this](const IPresenter::Result& result) {
            if (auto* questionResult = dynamic_cast<const QuestionPresenter::Result*>(&result))
                results += questionResult->question + " ";
            results += result.isOk ? "done " : "not done ";
        };
    }
    void Ask(Record param) {
        PresenterFactory::Open(Presenters::Notice, param, RecordResult());
        player.Run(0.4);
    }
    std::string results;
};

TEST_F(PresenterTest, ReportsResultOnce) {
    const LogListener log;
    Ask(QuestionPresenter::Param{.question = "?"});
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    Ask(QuestionPresenter::Param{.question = "?"});
    EXPECT_TRUE(player.Press("btnCancel"));
    player.Run(0.4);
    Ask({});
    Ask(QuestionPresenter::Param{.question = "broken", .fails = true});
    EXPECT_EQ(results, "? done ? not done not done broken not done ");
    PresenterFactory::Open(Presenters::Mileage, {}, RecordResult());  // this presenter has no registered class
    // The first "not done " comes from the "broken" question, the second from the unregistered
    // type, whose callback still runs.
    EXPECT_TRUE(results.ends_with("not done not done "));
}

TEST_F(PresenterTest, ContinuesAfterSceneAndIsSilentWhenAborted) {
    Ask(QuestionPresenter::Param{.question = "?"});
    IPresenter* presenter = PresenterFactory::GetPresenter(Presenters::Notice);
    PresenterFactory::Clear();
    // The presenter is fetched before Clear because the factory returns null afterwards. Its popup
    // stays open and can still deliver the answer.
    EXPECT_TRUE(presenter && !PresenterFactory::GetPresenter(Presenters::Notice));
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    EXPECT_EQ(results, "? done ");

    Ask(QuestionPresenter::Param{.question = "?"});
    // Unlike a press of a button, this ends the presenter without a report, so the results stay as
    // they were.
    Popup::CloseAll(true);
    player.Run(0.5);
    EXPECT_EQ(results, "? done ");
}

TEST_F(PresenterTest, RoutineWaitsForResult) {
    // The string is passed as an argument, not captured: a coroutine keeps copies of its
    // parameters, but captures would vanish with this temporary lambda.
    player.scene.routines.Start([](std::string* results) -> host::Routine {
        const auto result =
            co_await PresenterFactory::Run(Presenters::Notice, QuestionPresenter::Param{.question = "?"});
        *results = result.isOk ? "done" : "not done";
    }(&results));
    player.Run(0.4);
    EXPECT_EQ(results, "");
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.4);
    EXPECT_EQ(results, "done");
}

TEST_F(PresenterTest, ListsMissingClasses) {
    const auto missingTypes = PresenterFactory::UnregisteredTypes();
    EXPECT_EQ(missingTypes.size(), 65u);
    EXPECT_EQ(missingTypes.front(), "Tutorial");
    EXPECT_EQ(missingTypes.back(), "MarathonEventRankingResult");
    // Notice is registered by the fixture's constructor.
    EXPECT_EQ(std::ranges::count(missingTypes, "Notice"), 0);
}

}
