/*
 * Tests the game's services in one process: advertisements, sign-in with federated accounts,
 * analytics, the country lookup and the web client. The fixture gives each test its own data
 * folder and puts the global service objects back afterwards, since they outlive a test. Most
 * callbacks come only when the main loop is advanced, so a test asks, advances and then looks at
 * what was heard. The web tests talk over loopback to a small server on a thread of its own, which
 * gives prepared answers in order. The number of those answers has to match the number of requests
 * that really reach it.
 */
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/base/Application.h"
#include "lampwright/core/CCountryDetection.h"
#include "services/Advertising.h"
#include "services/Analytics.h"
#include "services/Operations.h"
#include "services/ServiceSettings.h"
#include "services/SignIn.h"
#include "services/StandInPanel.h"
#include "services/WebClient.h"
#include "services/local/LocalBackend.h"
#include "support/InterfaceTest.h"

namespace lamp {

class ServicesTest : public InterfaceTest {
 protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        application.SetDataFolder(Folder());
        analytics.Reset();
        advertising = {};
        serviceSettings.Forget();
    }
    void TearDown() override {
        // While this is empty a panel waits for a tap. A value left over from one test would
        // answer the panels of the next by itself.
        StandInPanel::answerOfTest.reset();
        advertising = {};
        serviceSettings.Forget();
        application.SetDataFolder({});
        InterfaceTest::TearDown();
    }
};

TEST_F(ServicesTest, AnAdvertisementPaysOnceWhenWatchedToTheEnd) {
    struct Listener {
        std::string heard;
        void OnOpened() { heard += "opened "; }
        void OnClosed() { heard += "closed "; }
        void OnFailed(std::string error) { heard += error + " "; }
    };
    // Loads one advertisement, tries to show it twice and returns all that was heard, in order.
    // The second try must add nothing, so each expected text below has its words once although
    // Show is called two times.
    const auto show = [](bool watches) {
        StandInPanel::answerOfTest = watches;
        Listener listener;
        std::shared_ptr<Advertisement> shown;
        advertising.Load(advertising.Unit(3), [&](const auto& loaded, const std::string& error) {
            shown = loaded;
            listener.heard += error;
        });
        mainLoop.Advance(1);
        // Nothing was loaded, so only the error of the load has been heard.
        if (!shown) return listener.heard;
        shown->opened.Add(&listener, &Listener::OnOpened);
        shown->closed.Add(&listener, &Listener::OnClosed);
        shown->failed.Add(&listener, &Listener::OnFailed);
        for (int i = 0; i < 2; ++i) {
            shown->Show([&](int, const std::string&) { listener.heard += "rewarded "; });
            mainLoop.Advance(1);
        }
        EXPECT_FALSE(shown->CanShow());
        return listener.heard;
    };
    // Loading fails before Initialise, and the reason comes through the callback with a null
    // advertisement.
    EXPECT_EQ(show(true), "the service is not initialised");
    advertising.Initialise({});
    EXPECT_EQ(show(true), "opened rewarded closed ");
    // Closed before the end: the advertisement is used up all the same, but no reward is heard.
    EXPECT_EQ(show(false), "opened closed ");
    // The reward may come on either side of the closing, so both orders are tried.
    advertising.rewardsAfterClosing = true;
    EXPECT_EQ(show(true), "opened closed rewarded ");
    advertising.failShowsWith = "broken";
    EXPECT_EQ(show(true), "broken ");
}

TEST_F(ServicesTest, SignInAsksThePlayerAndItsTokenFindsTheSameAccount) {
    std::string heard, token;
    // Leaves the outcome in heard and the token in token. The checks take heard out with
    // std::exchange, so that the next outcome is not appended to the last.
    const auto ask = [&] {
        signIn.Google([&](bool success, const std::string& error, const std::string& given) {
            heard += success ? "in" : error;
            token = given;
        });
        mainLoop.Advance(0.1);
    };
    ask();
    EXPECT_EQ(std::exchange(heard, ""), "sign-in is switched off");
    serviceSettings.Set("googleSignIn", true);
    ask();
    EXPECT_EQ(heard, "");  // the panel waits
    const Ref<StandInPanel> panel = FindFirst<StandInPanel>();
    ASSERT_TRUE(panel);
    Tap(panel->yesButton->Object().Position());
    mainLoop.Advance(0.1);
    EXPECT_EQ(std::exchange(heard, ""), "in");
    EXPECT_FALSE(FindFirst<StandInPanel>());

    // Held by the test and not by the backend alone, so that a second LocalBackend can be opened
    // on the same accounts further down.
    const auto store = Store::InMemory();
    backend.Initialise([&] { return std::make_unique<LocalBackend>(store, ""); });
    // 204 is the answer for a token that belongs to no account yet; once it is bound, the same
    // question gives 200.
    EXPECT_EQ(backend.Wait(FindFederated(token, FederationKind::Google)).statusCode, "204");
    // Nobody is logged in here, so there is no account to bind the token to.
    EXPECT_EQ(backend.Wait(ChangeToFederated(token, FederationKind::Google)).errorCode,
              "UndefinedParameterException");
    backend.Wait(SignUp("guest", "x"));
    backend.Wait(LogIn("guest", "x"));
    const std::string guest = backend.Session().inDate;
    // Another LocalBackend on the same store is given nothing but the guest's inDate and answers
    // 401. The same request through the client that logged in succeeds on the next line.
    LocalBackend elsewhere(store, "");
    EXPECT_EQ(elsewhere.Carry(ChangeToFederated(token, FederationKind::Google), {guest}).statusCode, "401");
    EXPECT_TRUE(backend.Wait(ChangeToFederated(token, FederationKind::Google)).success);
    EXPECT_TRUE(backend.Wait(UpdateFederationEmail(token)).success);
    // The account has just become a federated one and cannot be changed a second time.
    EXPECT_EQ(backend.Wait(ChangeToFederated(token, FederationKind::Google)).errorCode,
              "BadParameterException");
    const Json info = backend.Wait(AccountInfo()).body["row"];
    EXPECT_EQ(info["subscriptionType"], "google");
    EXPECT_EQ(info["emailForFindPassword"], "player@example.org");
    backend.Wait(LogOut());
    EXPECT_EQ(backend.Wait(FindFederated(token, FederationKind::Google)).statusCode, "200");
    // The kind belongs to the lookup: the token bound for Google is unknown for Apple.
    EXPECT_EQ(backend.Wait(FindFederated(token, FederationKind::Apple)).statusCode, "204");
    EXPECT_TRUE(backend.Wait(LogInFederated(token, FederationKind::Google)).success);
    // Logging in by token leads back to the account that began as a guest, not to a new one.
    EXPECT_EQ(backend.Session().inDate, guest);
    backend.Wait(SignUp("second", "x"));
    backend.Wait(LogIn("second", "x"));
    // The token already belongs to the first account, so a second account cannot take it.
    EXPECT_EQ(backend.Wait(ChangeToFederated(token, FederationKind::Google)).statusCode, "409");
    // The opener given to Initialise refers to the local store, so the backend is shut down before
    // the test's locals go away.
    backend.Shutdown();
}

TEST_F(ServicesTest, AnalyticsDropsWhatComesBeforeItIsThere) {
    analytics.Log("early");
    analytics.CheckAvailable([](bool isAvailable, const std::string&) { EXPECT_TRUE(isAvailable); });
    // Asking is not enough: the answer comes with the next frame, so this event is dropped like
    // the first and only game_start is kept.
    analytics.Log("still early");
    Frame();
    analytics.Log("game_start");
    ASSERT_EQ(analytics.Events().size(), 1u);
    EXPECT_EQ(analytics.Events()[0].name, "game_start");
}

namespace {

// Answers each connection with the next of its texts, and keeps what was asked.
class WebServer {
 public:
    // Port 0 in the zeroed address lets the system pick a free port, which getsockname then reads
    // back. The socket listens before the thread starts, so a client may connect as soon as the
    // constructor is done.
    explicit WebServer(std::vector<std::string> answers) : listener(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        listen(listener, 4);
        thread = std::thread([this, answers = std::move(answers)] {
            // Takes one connection for each answer and then ends. With fewer requests than answers
            // the thread stays in accept, and joining it would never return.
            for (const std::string& answer : answers) {
                const int connection = accept(listener, nullptr, nullptr);
                char text[4096];
                const ssize_t length = read(connection, text, sizeof text);
                // Keeps the request line up to the protocol: "GET /json/::1 HTTP/1.1" is kept as
                // "GET /json/::1".
                asked += std::string(text, std::max<ssize_t>(length, 0))
                             .substr(0, std::string(text, length).find(" HTTP")) +
                         "\n";
                // send may take only part of a long answer, so it goes on from where it stopped.
                // If the client has hung up, MSG_NOSIGNAL turns the signal that would end the
                // process into an error, and the loop gives up on this connection.
                size_t sent = 0;
                while (sent < answer.size()) {
                    const ssize_t part =
                        send(connection, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
                    if (part <= 0) break;
                    sent += part;
                }
                close(connection);
            }
        });
    }
    ~WebServer() {
        // Asked may have joined the thread already. The listener is closed only after the thread
        // has stopped using it.
        if (thread.joinable()) thread.join();
        close(listener);
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    // Joins first, so that the text is complete and the thread no longer writes to it. Call it
    // once, after the last request: a second join would throw.
    const std::string& Asked() {
        thread.join();
        return asked;
    }

 private:
    int listener, port = 0;
    std::string asked;
    std::thread thread;
};

}  // namespace

// There is no Content-Length, so the body ends where the server closes the connection.
static std::string Response(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\n\r\n" + body;
}

TEST_F(ServicesTest, TheCountryIsFoundByThePublicAddressOnly) {
    // Three rounds use these five answers. The first finds an address and then KR. In the second
    // the echo is no address, so no location is asked for. In the third the address is good, but
    // the location is a list instead of an object. KR has to survive both bad rounds.
    WebServer server({Response("200 OK", "203.0.113.9\n"), Response("200 OK", R"({"country_code": "KR"})"),
                      Response("200 OK", "../admin?x=1"), Response("200 OK", "::1"),
                      Response("200 OK", "[1]")});
    serviceSettings.Set("addressEcho", server.Address());
    serviceSettings.Set("addressLocation", server.Address());
    const auto detection = SceneObject::Create("detection")->Add<CCountryDetection>();
    for (int i = 0; i < 3; ++i) {
        detection->GetCountryCode();
        // The server answers in real time on another thread, so the frames are spread over at
        // least a tenth of a second.
        for (int frame = 0; frame < 100; ++frame) {
            Frame();
            usleep(1000);
        }
        EXPECT_EQ(detection->CountryInfo.country_code, "KR") << i;
    }
    // The line break after the echoed address is gone from the path, and "../admin?x=1" never got
    // into one.
    EXPECT_EQ(server.Asked(), "GET /\nGET /json/203.0.113.9\nGET /\nGET /\nGET /json/::1\n");
}

TEST_F(ServicesTest, WebRequestsAreAnsweredInALaterFrame) {
    const auto text = &Response;
    WebServer server({text("200 OK", "thanks"), text("404 Not Found", "no"),
                      text("200 OK", std::string((1 << 20) + 1, 'x')), text("200 OK", "1.2.3.4")});
    // Checks that the callback does not run inside Get, then gives it up to 5000 frames, about
    // five seconds. A lost answer becomes an error text instead of a test that hangs.
    const auto get = [&](const std::string& address) {
        std::optional<WebAnswer> answer;
        web.Get(address, "MemberC", {{"user_nick", "등불 & co"}, {"app_type", "1"}},
                [&](const WebAnswer& given) { answer = given; });
        EXPECT_FALSE(answer);
        for (int i = 0; i < 5000 && !answer; ++i) {
            Frame();
            usleep(1000);
        }
        return answer.value_or(WebAnswer{"", "never answered"});
    };
    // Fails without a connection, so it uses up none of the server's four answers.
    EXPECT_EQ(get("").error, "no address is set");
    EXPECT_EQ(get(server.Address()).text, "thanks");
    EXPECT_EQ(get(server.Address() + "/").error, "status 404");
    // The body is 1048577 bytes, one more than 1 MiB, and is refused.
    EXPECT_NE(get(server.Address()).error, "");
    // Returns the answer directly, with no frames run by the test.
    EXPECT_EQ(web.GetWaiting(server.Address()).text, "1.2.3.4");
    // Only the first of the four request lines is compared. Names and values are escaped byte by
    // byte in UTF-8, so the space becomes %20 and the ampersand %26 and neither can split the
    // query.
    EXPECT_TRUE(
        server.Asked().starts_with("GET /MemberC?user_nick=%EB%93%B1%EB%B6%88%20%26%20co&app_type=1\n"));
    // An address without a scheme gets https, and the slash at the start of the path is not
    // doubled.
    EXPECT_EQ(WebClient::Address("reports.example.org", "/MemberC", {}),
              "https://reports.example.org/MemberC");
}

}  // namespace lamp
