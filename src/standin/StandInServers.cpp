#include "standin/StandInServers.h"

#include "engine/base/Folders.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInRelease.h"

namespace gh {

StandInServers::StandInServers(StandInPhone::Player player) : phone(StandInPhone::Install(player)) {
    game.PointClientHere();
    game.WithState<StandInAccounts>(
        [](StandInAccounts& accounts) { accounts.KeepIn(Folders::Get().data / "standin-accounts.json"); });
    content.TrustForThisRun();
    AnnounceRelease();
}

void StandInServers::AnnounceRelease() {
    game.WithState<StandInRelease>([this](StandInRelease& release) {
        release = {content.StaticDataVersion(), content.StaticDataAddress(), content.ContentAddress()};
    });
}

}  // namespace gh
