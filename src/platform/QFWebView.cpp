#include "platform/QFWebView.h"

#include "engine/base/PerRun.h"
#include "engine/io/Android.h"
#include "platform/plugins/JavaNames.h"

namespace gh {
namespace {

AndroidObject Java() {
    return Android::Class(JavaNames::kWebView);
}

}  // namespace

QFWebView& QFWebView::Instance() {
    return PerRun<QFWebView>();
}

void QFWebView::OpenWithURLString(std::string_view url) {
    if (!url.empty()) Java().Call("OpenWithURLString", url);
}

void QFWebView::OpenWithURLStringAndSizeAndParam(std::string_view url, int32_t width, int32_t height,
                                                 std::string_view param) {
    if (!url.empty()) Java().Call("OpenWithURLStringAndSizeAndParam", url, width, height, param);
}

bool QFWebView::IsOpen() {
    return Java().Call<bool>("IsOpen");
}

}  // namespace gh
