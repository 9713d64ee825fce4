#include <gmock/gmock.h>

#include "engine/base/PerRun.h"

namespace {

// Every test is a run of its own, also one without a fixture.
class EndRunAfterEachTest : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { gh::EndRun(); }
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new EndRunAfterEachTest);
    return RUN_ALL_TESTS();
}
