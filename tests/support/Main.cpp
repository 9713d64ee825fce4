#include <gmock/gmock.h>

#include <string>
#include <string_view>

#include "engine/base/PerRun.h"

namespace {

// Every test is a run of its own, also one without a fixture.
class EndRunAfterEachTest : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { gh::EndRun(); }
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

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    if (argc > 1) LeaveOutAllBut(argv[1]);
    testing::UnitTest::GetInstance()->listeners().Append(new EndRunAfterEachTest);
    return RUN_ALL_TESTS();
}
