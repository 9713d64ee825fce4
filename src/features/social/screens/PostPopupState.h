#pragma once

#include <cstdint>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

struct PostMessage;
class TextTable;

// The mailbox. What a letter brings decides its tab.
class PostPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_POPUP_STATE;

    enum class POST_TAB_TYPE { ETC = 1, ACTION_POINT, FRIEND_POINT, GUILD_POINT };
    // One letter, or all of a tab, whose numbers are the same.
    enum class POST_RECEIVE_TYPE { PART = 1, AP_ALL, FP_ALL, GP_ALL };

    static void OpenPopup(POST_TAB_TYPE tab);

    static void InitMsgDic(std::string_view languageCode);
    static const TextTable& LocalizeMsg();  // What letters say, by their kinds.

    bool issortFlag = false;  // The letters that end soonest come first, otherwise the newest.

    void Start() override;
    void GameLoop() override;
    void UpdatePostDB() override { SetPostUI(); }
    void OnPressBackKey() override { Close(false); }
    void End() override;

private:
    void SetPostUI();
    void SetPostTabCount() const;
    void SetSortText() const;
    void DisableForAWhile(std::string_view path) const;

    void OnTab(POST_TAB_TYPE tab);
    void OnSortButton();
    void OnRefreshButton();
    void OnRecvAllButton();

    void OnReceiveMailButton(const PostMessage& letter);
    bool Receive(int64_t letterId, POST_RECEIVE_TYPE type);  // False while another one is on its way.

    POST_TAB_TYPE selectedTabIndex = POST_TAB_TYPE::ETC;
    bool m_bReceiving = false;
};

}  // namespace gh
