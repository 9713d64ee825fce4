#include "features/chat/ChatHistory.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "core/UtilScene.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/words/Says.h"
#include "features/chat/ChatText.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<ChatHistory> registered("ChatHistory");

constexpr float kLeastLineHeight = 40, kLineMargin = 8;

}  // namespace

ScrollList& ChatHistory::List() const {
    return Get<ScrollList>("");
}

GameObject* ChatHistory::Add(const Line& line) {
    const auto prefab =
        ContentsManager::Load<Template>(line.isByPlayer ? "Prefabs/ChatMessage_New" : "Prefabs/ChatMessage");
    if (!prefab) return nullptr;
    DropOldest();
    ScrollList& list = List();
    for (const ListItem* item : list.Items()) ObjectPart(item->Object()).Get<UIDynamicLabel>("Message").StopAni();
    const ListItem* newest = list.Item(list.Count() - 1);
    const bool follows = !newest || newest->Object().ActiveSelf();

    GameObject& row = prefab->Instantiate(&list.Mover());
    Util::SetLayer_ChildrenObjects(row, Object().layer);
    auto& message = row.Get<UIDynamicLabel>("Message");
    message.SetEmoticonText(line.text);
    Says::On(row, ChatText::InWords(message.SpokenText()));
    const float height = std::max(message.GetHeight() + kLineMargin, kLeastLineHeight);
    message.Object().localPosition.y = message.GetHeight() / 2 - message.UnclippedTopLeft().y;
    Underline(row, message, line);

    auto& touch = row.Get<Button>("Button");
    touch.SetSize(touch.Size().x, height);
    ListItem& item = *row.GetComponent<ListItem>();
    item.SetStaticItemSize({touch.Size().x, height});
    list.Append(item);
    if (follows) ScrollToEnd();
    return &row;
}

void ChatHistory::DropOldest() {
    while (List().Count() > MaxChatHistoryCount) List().RemoveAt(0, RemovedRow::Destroy);
}

void ChatHistory::Underline(GameObject& row, const UIDynamicLabel& message, const Line& line) const {
    auto& sprite = row.Get<Sprite>("Underline");
    sprite.Object().SetActive(!line.underline.empty());
    if (line.underline.empty()) return;
    const Vector3 start = message.GetDynamicTextStartPos(line.underline);
    const float width = message.GetDynamicTextWidth(line.underline);
    sprite.SetSize(width, sprite.Size().y);
    sprite.color = line.underlineColor;
    sprite.Object().localPosition =
        message.Object().localPosition + Vector3{start.x + width / 2, start.y - sprite.Size().y, -0.5f};
}

void ChatHistory::ScrollToEnd() {
    List().SetScrollPosition(1);
}

void ChatHistory::SetWindow(float top, float height) {
    List().SetViewableArea({List().ViewableArea().x, height});
    Object().localPosition.y = top - height / 2;
    List().UpdateCamera();
}

}  // namespace gh
