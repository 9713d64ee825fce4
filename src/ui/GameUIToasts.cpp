// GameUI's toasts, and the goods that tell in one what they are.

#include "core/UtilScene.h"
#include "engine/controls/Button.h"
#include "engine/scene/SceneSingleton.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"
#include "ui/Toast.h"

namespace gh {
namespace {

// The invisible button in front of a picture.
Button& SummaryButtonOver(GameObject& picture) {
    // A button from an earlier call is found by its name and used again. Without this, each
    // refresh of a picture would stack another button on it.
    if (auto* button = picture.FindOptional<Button>("summaryBtn")) return *button;
    GameObject& button = Util::CreateObjectFromPrefab("Prefabs/ItemSummaryBtn");
    button.name = "summaryBtn";
    // Cameras take input by layer, so the button must share the picture's layer to be touchable
    // where the picture is.
    button.layer = picture.layer;
    button.SetParentKeepLocal(&picture);
    return button.Get<Button>("");
}

}  // namespace

void GameUI::ToastPopupMessege(std::string_view text, float duration) {
    SceneSingleton<Toast>()->Show(text, duration, Toast::Font::Bitmap);
}

void GameUI::ToastPopupMessegeWithTextID(std::string_view key, float duration) {
    ToastPopupMessege(LocalizedText::Get(key), duration);
}

void GameUI::ToastPopupMessageFromDynamic(std::string_view text, float duration) {
    SceneSingleton<Toast>()->Show(text, duration, Toast::Font::Dynamic);
}

bool GameUI::IsActiveToastPopup() {
    return SceneSingleton<Toast>()->IsShown();
}

void GameUI::HideToastPopup() {
    SceneSingleton<Toast>()->Hide();
}

void GameUI::HideInfiniteToastPopup() {
    SceneSingleton<Toast>()->HideIfEndless();
}

void GameUI::ToastItemSimpleSummary(QFGoodsType::Type type, int32_t rscId, bool isCustom) {
    const std::string summary = QFGoodsTypeInstance::GetItemSummary(type, rscId, isCustom);
    // An empty summary shows nothing, and a toast that is already up stays as it is.
    if (!summary.empty()) ToastPopupMessege(summary);
}

void GameUI::ItemSimpleSummary(Control* button, QFGoodsType::Type type, int32_t rscId, bool isCustom) {
    if (!button) return;
    // The data and the handler belong together: OnShowToastItemInfo captures nothing and learns
    // which item was tapped only from the data on the control.
    button->data = SimpleItemInfo{type, rscId, isCustom};
    button->onInput.Set(&OnShowToastItemInfo);
}

void GameUI::ItemSimpleSummaryFindBtn(GameObject* holder, QFGoodsType::Type type, int32_t rscId) {
    // Inactive buttons count too, so a holder can be prepared before it is shown. If it has no
    // button, ItemSimpleSummary ignores the null.
    if (holder) ItemSimpleSummary(holder->GetComponentInChildren<Button>(Inactive::Included), type, rscId);
}

void GameUI::ItemSimpleSummaryByImg(GameObject* picture, QFGoodsType::Type type, int32_t rscId, bool isCustom) {
    const Sprite* sprite = picture ? picture->GetComponent<Sprite>() : nullptr;
    if (!sprite) return;
    Button& button = SummaryButtonOver(*picture);
    // Size, anchor and offset are copied on each call, not just for a new button, so a reused one
    // follows a sprite that has changed since.
    button.SetSize(sprite->Size());
    button.anchor = sprite->anchor;
    button.offset = sprite->offset;
    ItemSimpleSummary(&button, type, rscId, isCustom);
}

void GameUI::OnShowToastItemInfo(const POINTER_INFO& pointer) {
    // The handler also gets events that are not taps. Those, and targets without item data, end
    // here before the click sound.
    const auto* item = pointer.IsTap() && pointer.target ? pointer.target->FindData<SimpleItemInfo>() : nullptr;
    if (!item) return;
    QFSound::PlaySE("UI_Button_Click");
    ToastItemSimpleSummary(item->type, item->rsc_id, item->isCustom);
}

GameObject& GameUI::CreateItemGlow() {
    GameObject& pool = uiCommonUI()->Get("IconPool");
    // The first call puts one glow into the pool as the pattern. The caller gets a new copy each
    // time, so changing it leaves the pattern as it was.
    if (!pool.FindOptional("ItemGlow")) Util::CreateObjectFromPrefab("Prefabs/ItemGlow").SetParentKeepLocal(&pool);
    return pool.Get("ItemGlow").Instantiate();
}

}  // namespace gh
