#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/JewelRows.h"
#include "data/schema/QFGoodsType.h"
#include "ui/ScreenPart.h"

namespace gh {

class JewelManagePopupState;
class QFElementSO;
class QFJewelInstance;

// Base of the pages of JewelManagePopupState. A page says which jewels can be chosen, what the work would bring, and
// does it.
class JewelManagePage {
public:
    struct Words {
        std::string_view titleKey, buttonKey, tipKey;
        std::string_view targetKey;  // It asks for a target.
        std::string_view noTargetsKey, noMaterialsKey;
    };

    JewelManagePage(JewelManagePopupState& popup, const Words& words) : popup_(popup), words_(words) {}
    virtual ~JewelManagePage() = default;

    const Words& GetWords() const { return words_; }
    std::vector<std::shared_ptr<QFElementSO>> GetItemList() const;  // Materials, or targets while there is none.

    virtual bool TakesMaterials() const { return true; }

    virtual void Show() {}  // What this page has and others don't, once.
    virtual void Update() = 0;

protected:
    virtual bool IsTarget(const QFJewelInstance& jewel) const = 0;    // Of the loose ones.
    virtual bool IsMaterial(const QFJewelInstance& jewel) const = 0;  // For the target, of the other loose ones.
    virtual void OnWork() = 0;                                        // The button, while nothing speaks against it.

    const QFJewelInstance* Target() const;
    // The button's price, and why it is closed; an empty reason opens it.
    void ShowWork(QFGoodsType::Type goods, int32_t price, std::string_view reason);
    // The sheet below the magic circle shows one of these.
    void AskForTarget() const;
    void ShowChange(std::string_view now, std::string_view after) const;
    void ShowResult(std::string_view result, std::string_view detail = {}) const;
    void PlayOnSheet() const;

    JewelManagePopupState& popup_;

private:
    void ShowOnSheet(std::string_view part) const;

    const Words& words_;
};

}  // namespace gh
