/*
 * Gathers a reply piece by piece in Receive and settles its outcome in Finish, where body is
 * filled only if there is no error.
 */
#include "engine/io/HttpTransfer.h"

#include <utility>

namespace gh {

bool HttpTransfer::Receive(ByteView piece) {
    // A refused piece counts too, which is how Finish learns that the limit was passed.
    received += piece.size();
    if (received > bodyLimit_) return false;
    if (announced <= bodyLimit_) arriving_.reserve(announced);
    arriving_.insert(arriving_.end(), piece.begin(), piece.end());
    return true;
}

void HttpTransfer::Finish(std::optional<std::string> failure) {
    done = true;
    if (received > bodyLimit_)
        error = "the reply is too long";
    else if (failure)
        error = std::move(failure);
    else if (status < 200 || status > 299)
        error = "HTTP status " + std::to_string(status);

    Bytes arrived = std::exchange(arriving_, Bytes());
    if (!error) body = std::move(arrived);
}

}  // namespace gh
