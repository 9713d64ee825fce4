/*
 * Times a request from RequestPacket to its parsed output, against a canned reply. The storage
 * folder, server address, key, common scene and session are set up first, in that order; then each
 * iteration sends one packet and steps two frames, after which the output must be there.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/assets/Scenes.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/io/HttpStandIn.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "net/PacketSecurity.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"

// The client's own work for one small request: build, encipher, decipher, parse and dispatch. It may take 100
// microseconds. The two whole frames of the common scene in which that happens are counted in; the network is not.
namespace gh {
namespace {

constexpr std::string_view kReply =
    R"({"api":"RunePowerup","retcode":100,"apiver":[9,3,2,0],"timestamp":1780315200,"retdata":{"result":1,)"
    R"("rune":{"rune_id":9000000001,"rune_rsc_id":1203,"level":7,"mount_state":0,"missing_lock":0},)"
    R"("user_goods_state":{"gold":1250000,"crystal":340,"action_point":57,"date":"2026-06-01 12:00:00"}}})";

struct RunePowerup : IProtocol {
    static void MakePacket(JSONObject& json, int64_t runeId, bool useStone) {
        json.AddField("rune_id", runeId);
        json.AddField("use_stone", useStone);
    }
    // The json here is the content of "retdata", so for kReply the output "level" becomes 7.
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override {
        netResult.outputs["level"] = json["rune"]["level"].Int32();
    }
};

void OneSmallRequest(benchmark::State& state) {
    const auto storage = Folders::Get().built / "bench-storage";
    Folders::Get().data = storage;
    Settings::Set("server", "https://game.test/");
    QFSecManager::LoadKey();
    Scenes::Load("SceneCommon", SceneMode::Lasting);
    StepFrame();
    QFNetwork::BeginSession("0123456789abcdef0123456789abcdef", 0);
    {
        // The reply is encrypted once, before the loop, so the server's share of the work isn't
        // timed. This needs the key that LoadKey has set up.
        const std::string body = PacketSecurity::Encrypt(kReply, QFSecManager::aes_key);
        const HttpStandIn gateway("https://game.test/", HttpAnswer{.body = {body.begin(), body.end()}});
        for (auto _ : state) {
            // The id 9000000001 is beyond 32 bits, hence the int64_t in MakePacket.
            const auto request = QFNetwork::RequestPacket<RunePowerup>(9000000001, true);
            StepFrame();
            StepFrame();
            if (!request->Output<int32_t>("level")) state.SkipWithError("the reply was not read");
        }
    }
    EndRun();
    std::filesystem::remove_all(storage);
}
BENCHMARK(OneSmallRequest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
