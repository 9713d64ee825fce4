/*
 * Offers the promotion module's views and queries to the game and holds the callbacks for what it
 * reports. createPlugin comes first and setCallback after it, since settings and requests go to
 * the object that createPlugin makes. View results and custom-view data come back through the
 * registered methods; the UA and banner queries answer to an object and method that the caller
 * names.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/io/Android.h"
#include "platform/plugins/ICinnabarPlugin.h"
#include "platform/plugins/JavaNames.h"
#include "platform/plugins/VlmCommonPluginInterface.h"

namespace gh {

// The calls and answers of the promotion module.
class VlmCinnabarPlugin : public ICinnabarPlugin, VlmCommonPluginInterface {
public:
    using Text = std::string_view;

    // --- Starting

    void createPlugin() { cinnabarPlugin = NewModule(JavaNames::kPromotion); }
    // Takes ownership and destroys an earlier callback. It belongs after createPlugin, since it
    // also tells the module where to answer.
    void setCallback(std::unique_ptr<ICinnabarCallback> cb);
    void setLog(bool on) const { cinnabarPlugin.Call("setLogged", on); }
    void setIsUsingStaging(bool on) const { cinnabarPlugin.Call("setIsUsingStaging", on); }
    // Goes to the Java class rather than to the object, so it does not depend on createPlugin.
    void setUid(Text uid) const { Android::Class(JavaNames::kPromotion).Call("setUid", uid); }
    void setResumed() const { cinnabarPlugin.Call("onActivityResumed"); }
    void setPaused() const { cinnabarPlugin.Call("onActivityPaused"); }
    void cinnabarInitImageLoader() const { cinnabarPlugin.Call("initImageLoader"); }

    // --- Views

    void cinnabarShowEx(Text uid, int32_t showType, Text additionalInfo) const {
        cinnabarPlugin.Call("cinnabarShowEx", uid, showType, additionalInfo);
    }
    void showForNotice(Text uid) const { cinnabarShowEx(uid, CINNABAR_SHOW_NOTICE_TOP, ""); }
    // Differs from showForNotice only in the view code, -14 instead of -12.
    void forcedShowForNotice(Text uid) const { cinnabarShowEx(uid, CINNABAR_SHOW_FORCED_NOTICE_TOP, ""); }
    void showForEvent(Text uid) const { cinnabarShowEx(uid, CINNABAR_SHOW_NOTICE_BOTTOM, ""); }
    void forcedShowForEvent(Text uid) const { cinnabarShowEx(uid, CINNABAR_SHOW_FORCED_NOTICE_BOTTOM, ""); }
    int32_t cinnabarShowReviewPopup(Text uid, Text vid, Text did) const {
        return cinnabarPlugin.Call<int32_t>("showReviewPopup", uid, vid, did);
    }
    int32_t cinnabarShowNativeReviewPopup(Text uid, Text vid, Text did) const {
        return cinnabarPlugin.Call<int32_t>("showNativeReviewPopup", uid, vid, did);
    }
    int32_t cinnabarShowMoregamesPopup(Text uid, Text vid, Text did) const {
        return cinnabarPlugin.Call<int32_t>("showMoregamesPopup", uid, vid, did);
    }
    int32_t cinnabarRequestUALinkShare(Text urlLink, Text shareMessage) const {
        return cinnabarPlugin.Call<int32_t>("cinnabarRequestUALinkShare", urlLink, shareMessage);
    }

    // --- Questions

    void cinnabarGetBadge(int32_t showType) const { cinnabarPlugin.Call("cinnabarGetBadge", showType); }
    // `cb` takes the place of an earlier one, and must live as long as this object.
    void cinnabarGetCustomViewInfo(Text uid, int32_t viewID, ICinnabarCallbackWithData& cb);
    // The answer goes to the given object and method, not to the callbacks kept here.
    void cinnabarRequestUAInfo(Text uid, Text additionalInfo, Text object, Text method) const {
        cinnabarPlugin.Call("cinnabarRequestUAInfoTessel", uid, additionalInfo, object, method);
    }
    void cinnabarGetBannerInfo(Text campaignType, Text bannerType, Text object, Text method) const {
        cinnabarPlugin.Call("cinnabarGetBannerInfoTessel", campaignType, bannerType, object, method);
    }

    void Methods(MethodList& method) override;

private:
    // Called by name from the Java side, with the code as text.
    void setCinnabarCallback(Text answer);
    void setCinnabarCallbackWithData(Text answer);

    // Empty until createPlugin has run.
    AndroidObject cinnabarPlugin;
    // Null until setCallback; results that arrive before that are dropped.
    std::unique_ptr<ICinnabarCallback> cinnabarCB;
    // Not owned. It stays set after an answer, so a later one reaches the same receiver until
    // another request replaces it.
    ICinnabarCallbackWithData* cinnabarCBWithData = nullptr;
};

}  // namespace gh
