#pragma once

#include <cstdint>
#include <string_view>

#include "platform/plugins/JavaNames.h"

namespace gh {

class VlmVane2PluginAndroid;

// The account platform's configuration and vocabulary.
inline namespace VlmVane2Plugin {

struct AmbrelServerState {
    static constexpr int32_t LiveServer = 0, SandboxServer = 1, TestServer = 2, StagingServer = 3;
};

struct VlmVane {
    static constexpr bool USE_TEST_SERVER = false;
    static constexpr int32_t SERVER_STATE = AmbrelServerState::LiveServer;
    static constexpr std::string_view APP_ID = JavaNames::kApplication;
    static constexpr std::string_view GAME_INDEX = "1001";
    static constexpr std::string_view MAIN_ACTIVITY_NAME = JavaNames::kMainActivity;

    static VlmVane2PluginAndroid& plugin();
};

struct SocialService {
    static constexpr std::string_view Facebook = "facebook", GooglePlus = "googleplus";
};

struct SocialRequestType {
    static constexpr std::string_view Share = "social/share_app_activity";
    static constexpr std::string_view AppMessage = "social/send_app_message";
    static constexpr std::string_view AppInvitation = "social/send_app_invitation";
    static constexpr std::string_view InvitationList = "social/request_invitation_list";
    static constexpr std::string_view Query = "social/query";
    static constexpr std::string_view BusinessModel = "social/business_model";
    static constexpr std::string_view InviteDialog = "social/invite_dialog";
    static constexpr std::string_view ReceivedInvite = "social/received_invite";
    static constexpr std::string_view UserProfileImage = "social/user_profile_image";
};

// The result of a call, and the "error_code" of an answer.
enum class ErrorCode : int32_t {
    SUCCESS = 0,
    INUSE = -8,
    INVALID = -9,
    NOTSUP = -16,
    NOMEMORY = -17,
    NOTEXIST = -28,
    FBNOTOPEN = -100,
    SOCIAL_NOTSUP = -101,
    UNKNOWN = 1100,
    NOT_CONNECT_DB = 1101,
    INVALID_URL = 1200,
    INVALID_JSON = 1201,
    AUTH_FAIL = 1300,
    DEVICE_DENIED = 1400,
    USER_DENIED = 1401,
    GUEST_API_DENIED = 1402,
    GATEWAY_TIMEOUT = 1500,
    GATEWAY_BAD_RESPONSE = 1501,
    SYSTEM_ERROR = 2000,
    DIALOG_CLOSE = 2001,
    SOCIAL_AUTH_FAIL = 2002,
    SOCIAL_ACTION_FAIL = 2003,
    SOCIAL_USER_CANCELLED = 2004,
    NETWORK_TIMEOUT = 2100,
    NETWORK_BAD_RESPONSE = 2101,
    SSL_ERROR = 2102,
    SOCIAL_AUTH_CANCEL = 3000,

    SOCIAL_PGS_FALSE = 0,
    SOCIAL_PGS_TRUE = 1,
};

}  // namespace VlmVane2Plugin
}  // namespace gh
