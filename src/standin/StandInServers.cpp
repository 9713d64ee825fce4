#include "standin/StandInServers.h"

#include "engine/base/Folders.h"
#include "engine/io/Settings.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInRelease.h"

namespace gh {

StandInServers::StandInServers(StandInPhone::Player player, bool offersServers) : phone(StandInPhone::Install(player)) {
    game.PointClientHere();
    game.TellServersApart();
    game.WithAccounts([](StandInAccounts& accounts) {
        accounts.ChooseStartingPoint(Settings::Get("account", StandInAccounts::kNovice));
        accounts.KeepIn(Folders::Get().data / "standin-players");
    });
    // Without anybody to answer, the question would block the way.
    game.WithState<StandInRelease>([offersServers](StandInRelease& release) { release.offersServers = offersServers; });
    content.TrustForThisRun();
    AnnounceRelease();
}

void StandInServers::AnnounceRelease() {
    game.WithState<StandInRelease>([this](StandInRelease& release) {
        release.staticDataVersion = content.StaticDataVersion();
        release.staticDataAddress = content.StaticDataAddress();
        release.contentAddress = content.ContentAddress();
    });
}

}  // namespace gh
