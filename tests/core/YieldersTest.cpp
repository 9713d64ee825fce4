#include "core/Yielders.h"

#include "engine/scene/Component.h"
#include "engine/scene/GameObject.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using YieldersTest = EngineTest;

TEST_F(YieldersTest, SharesOneWaitForEachLengthAndKeepsTheCommonOnes) {
    Yielders::Set(0.4f);
    const Seconds *common = &Yielders::Get(0.1f), *named = &Yielders::Get(0.4f), *computed = &Yielders::Get(0.7f);
    EXPECT_EQ(&Yielders::Get(0.7f), computed);

    Yielders::ClearVariableDic();
    EXPECT_EQ(&Yielders::Get(0.1f), common);
    EXPECT_EQ(&Yielders::Get(0.4f), named);
}

TEST_F(YieldersTest, ARoutineOutlastsItsForgottenWait) {
    const auto waiting = GameObject::Create("Host").AddComponent<Component>().StartRoutine([]() -> Routine {
        co_await Yielders::Get(0.7f);
        co_await Yielders::FixedUpdate;
        co_await Yielders::EndOfFrame;
    }());
    Yielders::ClearVariableDic();
    RunFor(0.6f);
    EXPECT_TRUE(waiting.IsRunning());
    RunFor(0.2f);
    EXPECT_FALSE(waiting.IsRunning());
}

}  // namespace
}  // namespace gh
