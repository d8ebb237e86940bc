#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace lamp {

struct WebAnswer {
    std::string text;
    std::string error;  // empty: it succeeded. A status of 400 or more is an error
};

// Plain GET requests. A base address without a scheme means https; an empty one is answered with an error and
// no request. Answers have 1 MB at most. No line of the log holds a query.
class WebClient {
 public:
    WebClient();
    ~WebClient();
    using Query = std::vector<std::pair<std::string, std::string>>;

    // Answered in a later frame.
    void Get(const std::string& baseAddress, const std::string& path, const Query& query,
             std::function<void(const WebAnswer&)> done);
    // The frame stands still, for 3 seconds at most.
    WebAnswer GetWaiting(const std::string& baseAddress, const std::string& path = "",
                         const Query& query = {});

    static std::string Address(const std::string& baseAddress, const std::string& path, const Query& query);

 private:
    struct Transfer;
    struct Transfers;
    void PollNextFrame();
    void Poll();
    std::unique_ptr<Transfers> transfers;
};

extern WebClient web;

}  // namespace lamp
