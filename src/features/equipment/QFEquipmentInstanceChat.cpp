/*
 * Turns a piece of gear into the record or the JSON used for the chat, and fills a piece from such
 * a record. GetChat and SetChat walk the same table, kChatOptionLists, so that both agree on which
 * option belongs in which field. Options travel with their stored values and the levels beside
 * them, so the reader works out the raised base option itself. Jewels are looked up in the
 * dictionary that the caller of SetChat passes.
 */
#include <algorithm>
#include <array>
#include <span>

#include "core/SaturatingCast.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/QFEquipmentInstance.h"

namespace gh {
namespace {

using ChatPiece = CommonChat::EquipmentData;
using ChatOptionField = CommonChat::EquipmentOption ChatPiece::*;

// Where each list of options travels in the record.
struct ChatOptionList {
    std::vector<EquipmentOption> QFEquipmentInstance::* options;
    std::span<const ChatOptionField> fields;
    // Where this is false, the attribute is neither written to the record by GetChat nor taken
    // from it by SetChat.
    bool hasAttributes = false;
};

// The position in the array is the position in the list: option[0], the base option, travels in
// _base. A change of order changes what a reader of the record gets.
constexpr std::array kMainFields{&ChatPiece::_base, &ChatPiece::op1, &ChatPiece::op2};
constexpr std::array kExtraFields{&ChatPiece::eop1, &ChatPiece::eop2, &ChatPiece::eop3};
constexpr std::array kTranscendFields{&ChatPiece::top1, &ChatPiece::top2};
constexpr std::array kSocketFields{&ChatPiece::so1, &ChatPiece::so2, &ChatPiece::so3, &ChatPiece::so4};
constexpr ChatOptionList kChatOptionLists[] = {
    {&QFEquipmentInstance::option, kMainFields},
    {&QFEquipmentInstance::extra_option, kExtraFields, true},
    {&QFEquipmentInstance::transcend_option, kTranscendFields},
};

}  // namespace

void QFEquipmentInstance::GetChat(CommonChat::EquipmentData& equip_data) const {
    equip_data.Clear();
    equip_data.id = id;
    equip_data.rsc = rsc_id;
    // The level and the transcend count are narrowed to one byte, which holds 0 to 255.
    equip_data.lv = static_cast<uint8_t>(powerup_lv);
    equip_data.trans_cnt = static_cast<uint8_t>(transcend_count);
    equip_data._lock = isLock ? 1 : 0;
    for (const ChatOptionList& list : kChatOptionLists) {
        const auto& options = this->*list.options;
        // Options beyond the fields are left out: of four main options, the first three are sent.
        // Fields beyond the options stay as Clear has left them.
        for (size_t i = 0; i < std::min(options.size(), list.fields.size()); ++i) {
            auto& sent = equip_data.*list.fields[i] = options[i].ToChat();
            if (list.hasAttributes) sent.a = static_cast<int32_t>(options[i].attribute);
        }
    }
    equip_data.socket_c = SocketCount();
    // Covers all four fields, since GetSocketShape also answers beyond the last socket. Only the
    // shape is written, not the state or the jewel.
    for (int32_t i = 0; i < std::ssize(kSocketFields); ++i)
        (equip_data.*kSocketFields[i]).shape = static_cast<int32_t>(GetSocketShape(i));
}

void QFEquipmentInstance::SetChat(const CommonChat::EquipmentData& equip_data,
                                  const InstanceDic<QFJewelInstance>* tJewelDic) {
    Clear();
    id = equip_data.id;
    rsc_id = equip_data.rsc;
    powerup_lv = equip_data.lv;
    transcend_count = equip_data.trans_cnt;
    isLock = equip_data._lock == 1;
    for (const ChatOptionList& list : kChatOptionLists) {
        for (const ChatOptionField field : list.fields) {
            const CommonChat::EquipmentOption& sent = equip_data.*field;
            // Type 0 marks an unused field. Gaps close up in reading: if eop1 is unused, the
            // option in eop2 becomes extra_option[0].
            if (sent.t == 0) continue;
            EquipmentOption& read = (this->*list.options).emplace_back(EquipmentOption::FromChat(sent));
            if (list.hasAttributes) read.attribute = static_cast<OptionAttribute>(sent.a);
        }
    }
    for (const auto field : kSocketFields) {
        const auto& [state, shape, jewelId] = equip_data.*field;
        if (shape == 0) continue;
        AddSocket(static_cast<Socket::SOCKET_STATE>(state), static_cast<Jewel::JEWEL_SHAPE>(shape), jewelId, tJewelDic);
    }
}

JSONObject QFEquipmentInstance::GetJSONForChatData() const {
    auto json = JSONObject::Object({
        {"equipment_id", id},
        {"equipment_rsc_id", rsc_id},
        {"equipment_powerup_level", powerup_lv},
        {"equipment_breakout_count", transcend_count},
        {"equipment_mount_state", isMounted ? 1 : 0},
        {"equipment_socket_count", SocketCount()},
    });
    for (size_t i = 0; i < option.size(); ++i) {
        // The keys run "base", "option1", "option2", as the base option takes index 0.
        json.AddField(i == 0 ? "base" : "option" + std::to_string(i),
                      JSONObject::Object({{"type", option[i].type}, {"capacity", SaturatingCast(option[i].value)}}));
    }
    for (int32_t i = 0; i < SocketCount(); ++i) {
        // Keys count from 1, so index 0 becomes "socket1". The state and the jewel id are 0 even
        // for a filled socket; only its shape is told.
        json.AddField("socket" + std::to_string(i + 1),
                      JSONObject::Object({{"mount_state", 0}, {"jewel_shape", GetSocketShape(i)}, {"jewel_id", 0}}));
    }
    return json;
}

}  // namespace gh
