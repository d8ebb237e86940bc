#include "services/WebClient.h"

#include <curl/curl.h>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "services/Later.h"

namespace lamp {

WebClient web;

constexpr size_t longestText = 1 << 20;
constexpr long longestTransfer = 15'000, longestWait = 3'000;  // milliseconds

struct WebClient::Transfer {
    std::unique_ptr<CURL, void (*)(CURL*)> handle{curl_easy_init(), curl_easy_cleanup};
    std::string text;
    std::function<void(const WebAnswer&)> done;

    Transfer(const std::string& address, long longest) {
        CURL* const curl = handle.get();
        curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, longest);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Transfer::Take);
    }
    // Taking less than was offered ends the transfer with an error.
    static size_t Take(char* data, size_t, size_t size, void* self) {
        std::string& text = static_cast<Transfer*>(self)->text;
        if (text.size() + size > longestText) return 0;
        text.append(data, size);
        return size;
    }
    WebAnswer Result(CURLcode code) const {
        if (code != CURLE_OK) return {"", curl_easy_strerror(code)};
        long status = 0;
        curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
        return status >= 400 ? WebAnswer{"", "status " + ToText(status)} : WebAnswer{text, ""};
    }
};

struct WebClient::Transfers {
    std::unique_ptr<CURLM, void (*)(CURLM*)> multi{curl_multi_init(),
                                                   [](CURLM* m) { curl_multi_cleanup(m); }};
    std::vector<std::unique_ptr<Transfer>> running;
    std::weak_ptr<void> nextPoll;  // held by the frame to come; gone when the engine has ended meanwhile

    ~Transfers() {
        for (const auto& transfer : running) curl_multi_remove_handle(multi.get(), transfer->handle.get());
    }
    std::unique_ptr<Transfer> Take(const CURL* handle) {
        const auto found = std::find_if(running.begin(), running.end(),
                                        [&](const auto& each) { return each->handle.get() == handle; });
        std::unique_ptr<Transfer> taken = std::move(*found);
        running.erase(found);
        curl_multi_remove_handle(multi.get(), taken->handle.get());
        return taken;
    }
};

WebClient::WebClient() = default;
WebClient::~WebClient() = default;

std::string WebClient::Address(const std::string& baseAddress, const std::string& path, const Query& query) {
    std::string address =
        baseAddress.find("://") == std::string::npos ? "https://" + baseAddress : baseAddress;
    if (!path.empty()) {
        while (address.ends_with('/')) address.pop_back();
        address += (path.starts_with('/') ? "" : "/") + path;
    }
    char separator = '?';
    for (const auto& [key, value] : query) {
        address += std::exchange(separator, '&') + key + "=" + EscapeUrl(value);
    }
    return address;
}

static WebAnswer NoAddress() {
    return {"", "no address is set"};
}

void WebClient::Get(const std::string& baseAddress, const std::string& path, const Query& query,
                    std::function<void(const WebAnswer&)> done) {
    if (baseAddress.empty()) return CallLater(0, [done = std::move(done)] { done(NoAddress()); });
    if (!transfers) transfers = std::make_unique<Transfers>();
    auto transfer = std::make_unique<Transfer>(Address(baseAddress, path, query), longestTransfer);
    transfer->done = std::move(done);
    curl_multi_add_handle(transfers->multi.get(), transfer->handle.get());
    transfers->running.push_back(std::move(transfer));
    if (transfers->nextPoll.expired()) PollNextFrame();
}

void WebClient::PollNextFrame() {
    const auto held = std::make_shared<char>();
    transfers->nextPoll = held;
    CallLater(0, [this, held] { Poll(); });
}

// Comes again each frame while anything is under way.
void WebClient::Poll() {
    int left = 0;
    curl_multi_perform(transfers->multi.get(), &left);
    std::vector<std::pair<std::unique_ptr<Transfer>, CURLcode>> ended;
    while (const CURLMsg* message = curl_multi_info_read(transfers->multi.get(), &left)) {
        const CURLcode code = message->data.result;
        ended.emplace_back(transfers->Take(message->easy_handle), code);
    }
    if (transfers->running.empty())
        transfers->nextPoll.reset();
    else
        PollNextFrame();
    for (const auto& [transfer, code] : ended)
        if (transfer->done) transfer->done(transfer->Result(code));
}

WebAnswer WebClient::GetWaiting(const std::string& baseAddress, const std::string& path, const Query& query) {
    if (baseAddress.empty()) return NoAddress();
    const Transfer transfer(Address(baseAddress, path, query), longestWait);
    return transfer.Result(curl_easy_perform(transfer.handle.get()));
}

}  // namespace lamp
