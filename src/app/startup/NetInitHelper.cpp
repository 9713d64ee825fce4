#include "app/startup/NetInitHelper.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "app/startup/ContentUpdate.h"
#include "app/startup/QFReqCombineVersion.h"
#include "app/startup/StartupDialogs.h"
#include "app/startup/StaticDataUpdate.h"
#include "app/startup/TitleScreen.h"
#include "app/startup/TitleState.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "features/social/QFSocial.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/Refusals.h"
#include "platform/GameCenterManager.h"
#include "platform/VaneManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

void SignInToGameService() {
    if (UserDataManager::CommonData().IsADGameCenterLogin() && !QFServerManager::IsChinaUser()) {
        GameCenterManager::GameCenterLogin();
    }
}

const AtLogout registered([] { Game::netInitHelper().Init(); });

}  // namespace

NetInitHelper& Game::netInitHelper() {
    return PerRun<NetInitHelper>();
}

void NetInitHelper::Init() {
    computeFields_.clear();
    versions_.clear();
}

void NetInitHelper::AddComputeField(std::string_view request) {
    computeFields_.emplace(request);
    Refusals::Instance().End(request);
}

void NetInitHelper::RemoveComputeField(std::string_view request) {
    computeFields_.erase(std::string(request));
}

bool NetInitHelper::IsComputeField(std::string_view request) const {
    return computeFields_.contains(request);
}

void NetInitHelper::NetInitRSCStart() {
    if (!TitleState::BeginDataChecks()) return;
    QFSound::PlayBGM("1.MASTER_GLIMMERHOLD_Title");
    TitleScreen::Instance()->StartRoutine(Game::netInitHelper().CheckDataUntilReady());
}

// The checks are watched rather than awaited, so that the player is offered a retry also when an error ends them.
Routine NetInitHelper::CheckDataUntilReady() {
    while (true) {
        trouble_ = TitleText::Get("txt_load_failed");
        const RoutineHandle checks = TitleScreen::Instance()->StartRoutine(CheckData());
        co_await Until([&] { return !checks.IsRunning(); });
        if (!trouble_) co_return;
        co_await StartupDialogs::OfferRetry(*trouble_);
    }
}

Routine NetInitHelper::CheckData() {
    Init();
    QFSocial::Instance().Init();
    co_await AskForVersions();
    if (QFNetwork::Instance().update_code != 0) {
        trouble_.reset();
        co_return StartupDialogs::ShowForcedUpdate();
    }
    if (!versions_.contains("version")) co_return;

    StaticDataUpdate staticData;
    co_await staticData.Run(versions_.at("version"));
    if (staticData.Trouble()) {
        trouble_ = staticData.Trouble();
        co_return;
    }
    SignInToGameService();

    ContentUpdate content;
    co_await content.Run();
    trouble_ = content.Trouble();
    if (!trouble_) TitleState::OnDataReady();
}

// Ends without versions after a refusal that opens no dialog.
Routine NetInitHelper::AskForVersions() {
    Log::Info("Asking the game server for the current versions.");
    TitleScreen::ShowStatus("TitleState_CheckingVersion");
    while (true) {
        const QFNetResultPtr request = QFNetwork::RequestPacket<QFReqCombineVersion>();
        co_await request->Finished();
        if (request->isSucces) {
            versions_ = *request->Output<QFReqGetRscVersion::Versions>("versions");
            co_return;
        }
        VaneManager::IsEmergencyMode = false;
        if (StartupDialogs::IsQuiet()) co_return;
        // The dialog about a refusal only closes.
        co_await Until(StartupDialogs::IsQuiet);
        co_await RealSeconds(kSecondsBeforeAskingAgain);
    }
}

}  // namespace gh
