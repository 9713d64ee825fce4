#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

// A web page over the game. An empty address opens nothing.
class AbstractWebView {
public:
    virtual ~AbstractWebView() = default;

    virtual void OpenWithURLString(std::string_view url) = 0;
    virtual void OpenWithURLStringAndSizeAndParam(std::string_view url, int32_t width, int32_t height,
                                                  std::string_view param) = 0;
    virtual bool IsOpen() = 0;
};

// The phone's web view.
class QFWebView : public AbstractWebView {
public:
    static QFWebView& Instance();

    void OpenWithURLString(std::string_view url) override;
    void OpenWithURLStringAndSizeAndParam(std::string_view url, int32_t width, int32_t height,
                                          std::string_view param) override;
    bool IsOpen() override;
};

}  // namespace gh
