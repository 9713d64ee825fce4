/*
 * Takes addresses and form data apart and puts them together, with percent codes for bytes that
 * are not plain. Forms are split at & and = before their parts are decoded, so encoded separators
 * stay part of the text.
 */
#include "engine/io/HttpCall.h"

#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

constexpr size_t kNotFound = std::string_view::npos;

bool IsUnreserved(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
           std::string_view("-._~").find(c) != kNotFound;
}

}  // namespace

std::string HttpCall::Path() const {
    // Cut first, so that a slash or :// in the query is not taken for the address's own.
    std::string_view rest = std::string_view(address).substr(0, address.find_first_of("?#"));
    if (const size_t scheme = rest.find("://"); scheme != kNotFound) rest.remove_prefix(scheme + 3);
    const size_t slash = rest.find('/');
    return slash == kNotFound ? "/" : UrlDecode(rest.substr(slash));
}

std::string UrlEncode(std::string_view text) {
    std::string encoded;
    // The cast keeps bytes above 127 from turning negative.
    for (const char c : text) encoded += IsUnreserved(c) ? std::string(1, c) : Format("%{0:X2}", uint8_t(c));
    return encoded;
}

std::string UrlDecode(std::string_view text) {
    std::string decoded;
    while (!text.empty()) {
        // %41 becomes A; a % with fewer than two characters after it, or without a hex number,
        // stays as it is.
        const auto code = text.front() == '%' && text.size() >= 3 ? TryParseHex(text.substr(1, 2)) : std::nullopt;
        decoded += code ? char(*code) : text.front();
        text.remove_prefix(code ? 3 : 1);
    }
    return decoded;
}

std::string EncodeForm(const HttpForm& form) {
    std::vector<std::string> fields;
    for (const auto& [name, value] : form) fields.push_back(UrlEncode(name) + '=' + UrlEncode(value));
    return Strings::Join(fields, "&");
}

HttpForm DecodeForm(std::string_view text) {
    HttpForm form;
    // Plus signs turn into spaces before decoding, so that %2B still yields a real plus.
    for (const auto& field : Strings::Words(Strings::Replace(text, "+", " "), "&")) {
        const size_t equals = field.find('=');
        form.emplace_back(UrlDecode(field.substr(0, equals)),
                          equals == kNotFound ? "" : UrlDecode(field.substr(equals + 1)));
    }
    return form;
}

}  // namespace gh
