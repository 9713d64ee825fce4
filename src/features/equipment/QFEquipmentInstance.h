#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/InstancesByOwner.h"
#include "data/schema/QFGoodsType.h"
#include "engine/base/Math.h"
#include "features/chat/CommonChat.h"
#include "features/equipment/EquipmentOption.h"
#include "features/equipment/Socket.h"
#include "features/items/GearInstance.h"

namespace gh {

class GameObject;
class JSONObject;
class QFGoodsTypeInstance;
class QFUnitInstance;
struct Equipment;

// A weapon, an armour or an accessory. One whose row is unknown is worth nothing and cannot grow.
class QFEquipmentInstance : public GearInstance {
public:
    using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;
    using OptionAttribute = EquipmentOption::OPTION_ATTRIBUTE;

    static constexpr int32_t NotAvailableSocket = -1;

    int32_t powerup_lv = 0;
    int32_t transcend_count = 0;
    std::vector<EquipmentOption> option;  // The first is the base option, before any power-up.
    std::vector<EquipmentOption> extra_option;
    std::vector<EquipmentOption> transcend_option;
    std::vector<Socket> jewel_socket;
    std::weak_ptr<QFUnitInstance> parentUnit;

    const Equipment* RSC() const;
    // These tell the piece who wears it; the hero's slot is the caller's to set.
    void Equip(const std::shared_ptr<QFUnitInstance>& inst);
    void UnEquip();

    bool canPowerUp() const;
    bool canTranscend() const;
    bool attachableMoreFunction() const;  // The next power-up may add an option or a socket.
    bool IsMyThology() const;
    bool IsNotifyChat() const;  // Obtaining it is announced.
    bool IsViewFitUnits() const { return SocketCount() > 1; }

    void Clear();  // The wearer, the lock and the owner stay.
    // Takes over all but the lock and the owner. The jewels are shared, and go on naming the target as their place.
    void Copy(const QFEquipmentInstance& target);
    // A preview of the target with other jewels of the player: socket numbers from 1, to jewel ids.
    void CopyAndChangeJewel(const QFEquipmentInstance& target, const QFDictionary<int32_t, int64_t>& jewelInfo);

    // --- Options

    EquipmentOption BaseOption() const;  // Raised by power-ups and transcendences.
    // Main and transcend options of the type, and extra options of the type and the attribute.
    float GetOptVal(OptionType type, OptionAttribute attribute = OptionAttribute::NONE) const;
    int32_t GetOptCount(OptionType type, OptionAttribute attribute = OptionAttribute::NONE) const;
    float GetJewelOptVal(OptionType type) const;
    bool IsUseableMythologyOption(const QFUnitInstance* unit, const EquipmentOption& added) const;

    // The added options by slot: 0 and 1 are those of transcendence, 2 to 4 the extra ones.
    float GetExtraOptValByIndex(int32_t index) const;  // The smallest positive float for an empty slot.
    OptionType GetExtraOptTypeByIndex(int32_t index) const;
    OptionAttribute GetExtraOptAttributeByIndex(int32_t index) const;

    // --- Sockets (QFEquipmentInstanceSockets.cpp). Beyond them there is no jewel, and an open socket of no shape.

    int32_t SocketCount() const { return static_cast<int32_t>(jewel_socket.size()); }
    const Socket* GetSocketByIndex(int32_t idx) const;
    std::shared_ptr<QFJewelInstance> GetJewel(int32_t idx) const;
    Socket::SOCKET_STATE GetSocketState(int32_t idx) const;
    Jewel::JEWEL_SHAPE GetSocketShape(int32_t idx) const;
    bool isMountedJewel() const;
    int32_t JewelLegendCount() const;
    std::shared_ptr<QFJewelInstance> GetEquipedJewelByShape(Jewel::JEWEL_SHAPE shape) const;  // Of the highest level.

    // These answer NotAvailableSocket when there is none.
    int32_t GetIndexOfJewel(const QFJewelInstance* jewel) const;
    int32_t GetSocketIndex(int64_t jewel_id) const;
    // An open socket of the jewel's shape, else an open rainbow socket, else a filled one of its shape.
    int32_t GetAvailableSocketIndex(const QFJewelInstance& jewel) const;

    // The caller takes out the one that it replaces. Where the wished socket does not take the jewel, the next one
    // does.
    void EquipJewel(const std::shared_ptr<QFJewelInstance>& jewel, int32_t wish = NotAvailableSocket);
    void UnEquipJewel(int32_t idx);
    void UnEquipJewel(const QFJewelInstance* jewel) { UnEquipJewel(GetIndexOfJewel(jewel)); }
    void RevertRainbowSocket(int32_t socketIndex);  // A rainbow socket keeps the shape of its jewel until then.
    // Beyond the most sockets that a piece can have, nothing. A jewel that is not found leaves the socket open.
    void AddSocket(Socket::SOCKET_STATE state, Jewel::JEWEL_SHAPE shape, int64_t jewelId,
                   const InstanceDic<QFJewelInstance>* tJewelDic);

    // --- Prices and extraction (QFEquipmentInstancePrices.cpp)

    int32_t sellPrice() const;
    QFGoodsType::Type unMountAssetType() const;
    int32_t unMountCost() const;
    bool CanBeGivenUp() const;                                    // Neither worn nor locked, and without jewels.
    bool CanBeExtracted() const;                                  // Its kind yields something.
    std::vector<QFGoodsTypeInstance> GetExtractionGoods() const;  // The kinds that it can yield, without amounts.
    static std::optional<QFGoodsTypeInstance> GetBonusExtractionInfo(QFGoodsType::Type param_type, int32_t bonus_index);
    // Marks the storehouse when the gained cores cover a recipe. With isUserStatAdd the player's counts include them.
    static void CheckNewCoreNoti(int32_t param_addQuad, int32_t param_addPenta, int32_t param_addHexa,
                                 int32_t param_addMyth, bool isUserStatAdd);

    // --- How it is shown (QFEquipmentInstanceDisplay.cpp)

    std::string GetName() const;
    Color GetNameColor() const;
    static std::string GetRarityColorTag(int32_t rarity);
    std::string NameOfAddedOptions() const;  // "For Fire heroes" on a mythic piece.
    // "Fire Attack +12%", in grey when it does not work for the hero. Empty for an empty slot.
    std::string GetExtraOptionCommentsByIndex(int32_t index, const QFUnitInstance* unit, bool isRecommend,
                                              bool useColorTag) const;
    static GameObject* CreateIcon(int32_t rsc_id, float w, float h, int layer, bool bHide = false);

    static constexpr Color GetOptionColor() { return Color::FromBytes(230, 230, 230); }
    static constexpr Color GetRecommendOptionColor() { return Color::FromBytes(0, 198, 255); }
    static constexpr Color GetNoneRecommendOptionColor() { return Color::FromBytes(193, 188, 182); }
    static constexpr Color GetLegendJewelOptionColor() { return Color::FromBytes(255, 139, 1); }
    static constexpr Color GetSocketOptionColor() { return Color::FromBytes(230, 230, 72); }

    // --- In the chat (QFEquipmentInstanceChat.cpp). The jewels travel beside the piece.

    void GetChat(CommonChat::EquipmentData& equip_data) const;
    void SetChat(const CommonChat::EquipmentData& equip_data, const InstanceDic<QFJewelInstance>* tJewelDic);
    JSONObject GetJSONForChatData() const;

private:
    void ForEachOptionValue(OptionType type, OptionAttribute attribute, auto visit) const;
    const EquipmentOption* AddedOption(int32_t index) const;
    std::shared_ptr<QFEquipmentInstance> Shared();
};

}  // namespace gh
