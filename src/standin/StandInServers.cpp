#include "standin/StandInServers.h"

#include "engine/base/Folders.h"
#include "engine/io/Settings.h"
#include "engine/text/Parse.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInRelease.h"

namespace gh {

StandInServers::StandInServers(StandInPhone::Player player, bool offersServers) : phone(StandInPhone::Install(player)) {
    game.PointClientHere();
    game.TellServersApart();
    game.WithAccounts([&](StandInAccounts& accounts) {
        // Without anybody to teach, the first lessons would only stand in the way.
        const bool isTaught = player == StandInPhone::Player::Agreeing;
        accounts.ChooseStartingPoint(
            Settings::Get("account", isTaught ? StandInAccounts::kNovice : StandInAccounts::kNew));
        phone->notice = accounts.KeepIn(Folders::Get().data / "standin-players");
    });
    // Without anybody to answer, the question would block the way.
    game.WithState<StandInRelease>([offersServers](StandInRelease& release) { release.offersServers = offersServers; });
    if (const auto seed = TryParseNumber<uint32_t>(Settings::Get("plain-speech", ""))) game.SpeakPlainly(*seed);
    AnnounceRelease();
}

void StandInServers::AnnounceRelease() {
    game.WithState<StandInRelease>([this](StandInRelease& release) {
        release.staticDataVersion = content.StaticDataVersion();
        release.staticDataAddress = content.StaticDataAddress();
        release.contentAddress = [this] { return content.ContentAddress(); };
    });
}

}  // namespace gh
