/*
 * Counts what waits in the secret dungeons and opens their screen. The screen is pushed at once,
 * and a stale list is asked for behind it; if that request fails, the screen closes again. With
 * fresh lists there is no request, so the screen is filled directly.
 */
#include "features/stages/screens/buttons/UISecretDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "engine/scene/ComponentKind.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const TemplateComponent<UISecretDungeon> registered("UISecretDungeon");

// None when both lists are fresh.
QFNetResultPtr AskForStaleSecretList() {
    const SecretDB& lists = SecretDB::Instance();
    // At most one request is made per opening, and the stage list goes before the event list.
    if (lists.IsbNeedUpdate(SecretDB::SubDB::State)) return QFNetwork::RequestPacket<QFReqSecretStageList>();
    if (lists.IsbNeedUpdate(SecretDB::SubDB::EventState)) return QFNetwork::RequestPacket<QFReqSecretStageEventList>();
    return nullptr;
}

}  // namespace

void UISecretDungeon::UpdateAssetKey() {
    // With 2 to enter and 1 reward to collect it shows x3.
    const int32_t count = SecretDB::Instance().EnterableCount() + SecretDB::Instance().RewardableCount();
    ShowCount(count > 0, Format("x{0}", count), "waiting");
}

// A list that arrives reaches the screen through its cache.
void UISecretDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    auto& screen = Game::Push<SecretDungeonUIPopupState>();
    if (const QFNetResultPtr request = AskForStaleSecretList()) {
        // The callback holds a reference to the screen, which must therefore outlive the request.
        request->delSuccessCallback = [&screen](const QFNetResult& result) {
            if (!result.isSucces) screen.Close();
        };
    } else {
        screen.UpdateSecretDB_State();
    }
    // Counts what the lists hold now; an answer still under way is not in it.
    UpdateAssetKey();
}

void UISecretDungeon::CloseUI() {
    Game::Popup<WorldMapUIPopupState>().MoveViewableBorder();
}

}  // namespace gh
