/*
 * Reads the second part of the start-up state: secret stages, hero advances, the card maker,
 * equipment transcendence, ticket changes and the flora gift. The table gives the order, and each
 * block goes to the reader of its own single request.
 */
#include "net/replies/QFReqCombineUserState2.h"

#include "features/cards/requests/QFReqCardMakerState.h"
#include "features/equipment/requests/QFReqEquipmentTranscendState.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/growth/requests/QFReqUnitAdvancesState.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/summons/requests/QFReqTicketUnitChangeState.h"
#include "net/replies/StateBlocks.h"

namespace gh {

namespace {

// All entries come from InPlaceOf without a follow-up, so a block that is present is read and its
// request reported, and a null one is passed over. The secret stage entry has the same key and
// reader as in QFReqCombineUserList, so a change to that reader affects both replies.
constexpr StateBlock kUserState2Blocks[] = {
    InPlaceOf<QFReqSecretStageList>("req_secret_stage_list", QFReqSecretStageList::ReqSecretStageList),
    InPlaceOf<QFReqUnitAdvancesState>("req_unit_advances_state", QFReqUnitAdvancesState::ReqUnitAdvancesState),
    InPlaceOf<QFReqCardMakerState>("req_card_maker_state", QFReqCardMakerState::ReqCardMakerState),
    InPlaceOf<QFReqEquipmentTranscendState>("req_equipment_transcend_state",
                                            QFReqEquipmentTranscendState::ReqEquipmentTrascendState),
    InPlaceOf<QFReqTicketUnitChangeState>("req_ticket_unit_change_state",
                                          QFReqTicketUnitChangeState::ReqTicketUnitChangeState),
    InPlaceOf<QFReqEventFloraGiftState>("req_event_flora_gift", QFReqEventFloraGiftState::ReqEventFloraGiftState),
};

}  // namespace

void QFReqCombineUserState2::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kUserState2Blocks, json, netResult);
}

}  // namespace gh
