#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/HttpStandIn.h"
#include "engine/io/Settings.h"
#include "support/EngineTest.h"
#include "support/HttpServer.h"

namespace gh {
namespace {

using namespace std::chrono_literals;
using Fault = HttpAnswer::Fault;
using HttpTest = EngineTest;

HttpAnswer Echo(const HttpCall& call) {
    return {ToBytes(call.method + " " + call.Path() + " " + ToText(call.body))};
}

void Trust(const HttpServer& server) {
    const auto file = Folders::Get().data / "server.pem";
    Files::WriteText(file, server.CertificatePem());
    Settings::Set("certificate", file.string());
}

HttpRequest Finished(HttpRequest request) {
    EXPECT_TRUE(Http::WaitUntilIdle(20s));
    EXPECT_TRUE(request.IsDone());
    return request;
}

TEST_F(HttpTest, GetsAndPostsOverOneConnection) {
    const HttpServer server(Echo);
    const std::string large(3'000'000, 'x');
    const HttpForm form = {{"lang", "en"}, {"coupon", "a&b=é +"}, {"etc", ""}};

    EXPECT_EQ(Finished(HttpRequest::Get(server.Address() + "/a%20b?v=1")).Text(), "GET /a b ");
    EXPECT_EQ(Finished(HttpRequest::Post(server.Address(), {})).Text(), "POST / ");
    EXPECT_TRUE(Finished(HttpRequest::Post(server.Address(), AsBytes(large))).Text() == "POST / " + large);
    EXPECT_EQ(Finished(HttpRequest::PostForm(server.Address(), form)).Text(),
              "POST / lang=en&coupon=a%26b%3D%C3%A9%20%2B&etc=");
    EXPECT_EQ(DecodeForm(EncodeForm(form)), form);
    EXPECT_EQ(server.ConnectionsAccepted(), 1);
}

TEST_F(HttpTest, OnlyATrustedCertificateForTheRightHostIsAccepted) {
    const HttpServer first(Echo, HttpServer::Scheme::Https), second(Echo, HttpServer::Scheme::Https);
    EXPECT_TRUE(Finished(HttpRequest::Get(first.Address())).Error());

    Trust(first);
    EXPECT_EQ(Finished(HttpRequest::Get(first.Address())).Text(), "GET / ");
    EXPECT_TRUE(Finished(HttpRequest::Get(second.Address())).Error());
    const auto otherName = "https://other.localhost:" + std::to_string(first.Port());
    EXPECT_TRUE(Finished(HttpRequest::Get(otherName)).Error());

    Settings::Set("certificate", "gone.pem");
    EXPECT_THAT(Finished(HttpRequest::Get(first.Address())).Error(), testing::Optional(testing::HasSubstr("missing")));
}

TEST_F(HttpTest, ABadAnswerIsAnErrorWithoutABodyFromServerAndStandInAlike) {
    constexpr size_t kLimit = 100;
    const std::pair<HttpHandler, int> cases[] = {
        {[](auto&) { return HttpAnswer{Bytes(9), 404}; }, 404},
        {[](auto&) { return HttpAnswer{.body = Bytes(9), .fault = Fault::CutShort}; }, 200},
        {[](auto&) { return HttpAnswer{.fault = Fault::Drop}; }, 0},
        {[](auto&) { return HttpAnswer{Bytes(kLimit + 1)}; }, 200},
        {[](auto&) -> HttpAnswer { throw Error("broken handler"); }, 500},
    };
    for (const auto& [handler, status] : cases) {
        const HttpServer server(handler);
        const HttpStandIn standIn("https://game.test/", handler);
        for (const auto& address : {server.Address(), std::string("https://game.test/")}) {
            const auto request = Finished(HttpRequest::Get(address, kLimit));
            EXPECT_TRUE(request.Error()) << address << status;
            EXPECT_EQ(request.Status(), status);
            EXPECT_THAT(request.Body(), testing::IsEmpty());
        }
    }
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("broken handler")));
    const HttpServer talkative([](auto&) { return HttpAnswer{Bytes(HttpRequest::kReplyLimit + 1)}; });
    EXPECT_TRUE(Finished(HttpRequest::Post(talkative.Address(), {})).Error());
}

TEST_F(HttpTest, AnAddressThatLeadsNowhereIsAnError) {
    const std::string closed = HttpServer(Echo).Address();
    for (const std::string& address : {closed, std::string(), std::string("file:///etc/passwd")}) {
        EXPECT_TRUE(Finished(HttpRequest::Get(address)).Error()) << address;
    }
}

TEST_F(HttpTest, OnlyAGetIsRedirectedAndNeverToALessSafePlace) {
    const auto redirect = [](const HttpCall& call) {
        if (call.Path() == "/goal") return Echo(call);
        return HttpAnswer{ToBytes(call.Path() == "/circle" ? "/circle" : call.Path().substr(1)), 302};
    };
    const HttpServer plain(redirect), safe(redirect, HttpServer::Scheme::Https);
    Trust(safe);
    const struct {
        std::string from, to;
        bool arrives;
    } cases[] = {
        {plain.Address(), plain.Address() + "/goal", true}, {plain.Address(), safe.Address() + "/goal", true},
        {safe.Address(), safe.Address() + "/goal", true},   {safe.Address(), plain.Address() + "/goal", false},
        {plain.Address(), "file:///etc/passwd", false},     {plain.Address(), "circle", false},
    };
    for (const auto& [from, to, arrives] : cases) {
        const auto request = Finished(HttpRequest::Get(from + "/" + UrlEncode(to)));
        EXPECT_EQ(request.Text(), arrives ? "GET /goal " : "") << from << " to " << to;
        EXPECT_EQ(request.Error().has_value(), !arrives);
    }

    const auto post = Finished(HttpRequest::Post(plain.Address() + "/%2Fgoal", AsBytes("buy")));
    EXPECT_TRUE(post.Error());
    EXPECT_EQ(post.Status(), 302);
}

TEST_F(HttpTest, APostIsNotRepeatedWhenAReusedConnectionDies) {
    std::atomic<int> calls = 0;
    const HttpServer server([&](auto&) { return HttpAnswer{.fault = ++calls == 2 ? Fault::Drop : Fault::None}; });
    const auto buy = [&] { return Finished(HttpRequest::Post(server.Address(), AsBytes("buy"))); };
    EXPECT_FALSE(buy().Error());
    EXPECT_TRUE(buy().Error());
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(buy().Error());
}

TEST_F(HttpTest, AHostThatDoesNotAnswerHoldsUpNeitherFramesNorTheEnd) {
    for (const HttpAnswer& answer : {HttpAnswer{.fault = Fault::Silence}, HttpAnswer{.delay = 3600}}) {
        std::atomic<bool> asked = false;
        const HttpServer server([&](auto&) { return asked = true, answer; });
        const auto request = HttpRequest::Get(server.Address());
        while (!asked) Http::WaitForActivity(1ms);
        Step(10);
        EXPECT_FALSE(request.IsDone());

        request.Dispose();
        EXPECT_TRUE(request.IsDone() && request.Error());
        EXPECT_FALSE(Http::IsBusy());
    }
}

TEST_F(HttpTest, AStandInAnswersByAddressOnTheEnginesClock) {
    const HttpStandIn all("https://", {.status = 404});
    const HttpStandIn content("https://cdn.test/", {.body = Bytes(1000, 'x'), .delay = 2});
    const auto request = HttpRequest::Get("https://cdn.test/bundle");
    RunFor(1);
    EXPECT_NEAR(request.Progress(), 0.5f, 0.02f);
    EXPECT_THAT(request.Body(), testing::IsEmpty());
    RunFor(1.1);
    ASSERT_TRUE(request.IsDone());
    EXPECT_EQ(request.Body().size(), 1000u);
    EXPECT_EQ(Finished(HttpRequest::Get("https://other.test/")).Status(), 404);
}

}  // namespace
}  // namespace gh
