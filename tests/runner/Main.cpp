#include <gmock/gmock.h>

#include <cstdlib>
#include <iostream>
#include <string>
#include <string_view>

#include "engine/base/PerRun.h"
#include "engine/base/Readings.h"
#include "play/Program.h"
#include "runner/SideBySide.h"
#include "runner/Statics.h"
#include "support/EngineTest.h"

namespace {

// Every test is a run of its own, also one without a fixture, unless its suite goes on with one.
class EndRunAfterEachTest : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        if (gh::EngineTest::IsRunning()) return;
        gh::EndRun();
        for (const std::string& name : statics_.TakeChanged())
            ADD_FAILURE() << name << " keeps what this test has done";
    }

    gh::Statics statics_;
};

// Narrows the filter to the tests whose file's path begins with tests/PLACE.
void LeaveOutAllBut(const std::string& place) {
    std::string filter = GTEST_FLAG_GET(filter);
    if (filter.find('-') == std::string::npos) filter += '-';
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            const testing::TestInfo& test = *suite.GetTestInfo(t);
            if (std::string_view(test.file()).find("/tests/" + place) == std::string_view::npos)
                filter += std::string(":") + suite.name() + '.' + test.name();
        }
    }
    GTEST_FLAG_SET(filter, filter);
}

int RunTests() {
    testing::UnitTest::GetInstance()->listeners().Append(new EndRunAfterEachTest);
    return RUN_ALL_TESTS();
}

}  // namespace

// A small quarantine and short stacks halve a test's memory, and with it much of its time. To look for the use of local
// variables after their function's return takes a seventh of it, so only FLAVOUR=check scripts/random-play does that.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=16:malloc_context_size=4:detect_stack_use_after_return=0";
}

int main(int argc, char** argv) {
    // Some tests start the program itself. That this file is it too spares a link after every change.
    if (std::string_view(argv[0]) == "glimmerhold") return static_cast<int>(gh::RunProgram(argc, argv));

    testing::InitGoogleMock(&argc, argv);
    gh::Readings::Keep();
    if (argc > 1) LeaveOutAllBut(argv[1]);
    const char* processes = std::getenv("TEST_PROCESSES");
    return processes ? gh::RunTestsSideBySide(std::atoi(processes), RunTests) : RunTests();
}
