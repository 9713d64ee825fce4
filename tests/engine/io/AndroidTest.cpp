#include "engine/io/Android.h"

#include "engine/base/Error.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/scene/Component.h"
#include "engine/scene/MethodList.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using AndroidTest = EngineTest;

class Receiver : public Component {
public:
    void Methods(MethodList& method) override { method("Callback", &Receiver::Callback); }

    void Callback(std::string_view text) {
        texts.emplace_back(text);
        if (text == "first") Android::SendMessage("Modules", "Callback", "follow-up");
        if (text == "bad") throw Error("bad answer");
    }

    std::vector<std::string> texts;
};

TEST_F(AndroidTest, CallsReachThePhoneAndItsAnswersAreChecked) {
    EXPECT_EQ(Android::Activity().Call<std::string>("getAppVersion"), "");
    auto& phone = ScriptedPhone::Install();
    phone.Answer("size", 1);
    phone.On("module.Push", "size", [](const AndroidCall& call) { return call.Argument<int64_t>(1); });

    const auto push = Android::New("module.Push", Android::Activity());
    EXPECT_EQ(push.Call<int64_t>("size", "path", INT64_MAX, true), INT64_MAX);
    EXPECT_EQ(Android::Activity().Call<int64_t>("size"), 1);
    EXPECT_TRUE(
        (phone.CallsOf("size").at(0).arguments == std::vector<AndroidValue>{std::string("path"), INT64_MAX, true}));
    EXPECT_THROW(Android::Activity().Call<std::string>("size"), InvalidCastError);
    EXPECT_THROW(Android::Class("Main").Field<AndroidObject>("helper").Call("start"), NullReferenceError);
}

TEST_F(AndroidTest, MessagesComeInOrderAFrameLaterWhateverBefallsTheOthers) {
    const auto& receiver = Make("Modules").AddComponent<Receiver>();
    Android::SendMessage("Nobody", "Callback", "lost");
    for (const auto text : {"first", "bad", "last"}) Android::SendMessage("Modules", "Callback", text);
    EXPECT_THAT(receiver.texts, ElementsAre());
    Step();
    EXPECT_THAT(receiver.texts, ElementsAre("first", "bad", "last"));
    Step();
    EXPECT_THAT(receiver.texts, ElementsAre("first", "bad", "last", "follow-up"));
    EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("bad answer")));
}

}  // namespace
}  // namespace gh
