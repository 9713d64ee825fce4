#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class QFUnitInstance;
class TextTable;
enum class DUNGEON_CATEGORY;

// The pages of the game guide, one for each kind of dungeon: what they show, which of their rewards the player has
// taken, and when a guide opens by itself. All of it follows from the keys of the table "Texts/game_guide_str":
//
//     6_title              the page's name
//     6_stage  6_play      it opens by itself after this stage and so many battles
//     6_help   6_top       a menu of the help book; 1 when the details name the heroes most used
//     6_base_text_1        something in the summary, by the child of its template that shows it
//     6_info_unit_1        the same in the details: a text, unit, skill or pet, as the child's name says
//     6_item_1_3_text_1    the same in the first row of the details, which is about stage 3
//     6_item_1_3_topUnitCount
class GameGuideDB {
public:
    struct GuideUnit {
        int32_t rsc_id = 0;
        bool isAdvanced = true;
    };
    // Everything by the path of the child that shows it.
    struct Guide {
        std::vector<std::pair<std::string, std::string>> textKeys;
        std::vector<std::pair<std::string, GuideUnit>> unitKeys;
        std::vector<std::pair<std::string, int32_t>> skillKeys, petKeys;  // Ids of icons.
    };
    struct TopUnit {
        int32_t rsc_id = 0;
        int32_t used = 0;

        bool operator==(const TopUnit&) const = default;
    };
    struct GuideListItem : Guide {
        int32_t index = 0, stage = 0;
        int32_t topUnitCount = 0;
        std::vector<TopUnit> topUnit;  // The most used first; empty until the server has told.
    };
    struct GuideInfo : Guide {
        std::vector<GuideListItem> listItems;
    };
    struct GuidePage {
        int32_t guideCategory = 0;  // That of the dungeon, plus 1.
        std::string guideTitle;
        Guide basePage;
        GuideInfo infoPage;
        bool isReward = true;                 // It can still be taken.
        int32_t stageId = 0, playMaxCnt = 0;  // Below 1 for none.
        int32_t playCnt = 0;                  // Of this run.
        bool isTopUnit = false;
        int32_t helpMenu = 0;

        DUNGEON_CATEGORY DungeonCategory() const { return static_cast<DUNGEON_CATEGORY>(guideCategory - 1); }
    };

    void Init();
    void Init(const TextTable& table);

    const std::vector<std::unique_ptr<GuidePage>>& GetGuidePage() const { return pages_; }
    GuidePage* GetGuidePageByDungeonCategory(DUNGEON_CATEGORY category) const;  // Or none.
    bool IsGuideRewardByDungeonCategory(DUNGEON_CATEGORY category) const;
    bool IsGuideNotiByDungeonCategory(DUNGEON_CATEGORY category) const;
    void IncreasePlayCntByDungeonCategory(DUNGEON_CATEGORY category);

    void SetJsonToRewardState(JSONRef json);
    void SetJsonToStatisticStageInfo(JSONRef json);

    static std::shared_ptr<QFUnitInstance> GetGameGuideUnit(GuideUnit unit);

private:
    void ParseTextKey(const std::string& key, const std::string& text);
    GuidePage& PageOf(int32_t guideCategory);

    std::vector<std::unique_ptr<GuidePage>> pages_;  // In the order of the table.
};

}  // namespace gh
