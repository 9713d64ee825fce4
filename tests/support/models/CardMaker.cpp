#include "app/Game.h"
#include "features/cards/CardMakeDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// Whether a slot still rests is a matter of the moment.
const ClientModel cardMaker("card maker", [] {
    auto told = JSONObject::Object();
    for (const QFCardMakeInfo& slot : Game::cardMakeDB().cardMakeInfos) {
        auto conditions = JSONObject::Array();
        for (const auto& condition : slot.CardMakeConditions) conditions.Add(ToJSON(condition));
        told.AddField(std::to_string(slot.MakeIndex), conditions);
    }
    return told;
});

}  // namespace
}  // namespace gh
