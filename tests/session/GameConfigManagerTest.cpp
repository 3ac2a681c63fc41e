#include "session/GameConfigManager.h"
#include "TestMain.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "net/ConfigCache.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "session/AWS4Signer.h"
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QPointer>
#include <QTcpServer>
#include <QTcpSocket>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// A storage service with one file. It notes each request's first line.
class Storage : public QTcpServer {
  public:
    QByteArray tag = "\"one\"", body = R"({"landmarkRadius":12})";
    int status = 200;
    std::string wantedDate;                // requests with another date are refused
    std::string refused;                   // the method that gets that status; empty for all
    int missing = 0;                       // bytes of the body that aren't sent
    bool isSilent = false, isSlow = false; // answers nothing, or sends a part of the body and waits for Finish
    std::vector<std::string> requests;
    std::string lastRequest;

    Storage() {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] { Answer(*socket); });
        });
    }
    void Finish() {
        isSlow = false;
        slow_->write(body.mid(1));
        slow_->disconnectFromHost();
    }

  private:
    void Answer(QTcpSocket &socket) {
        lastRequest = socket.readAll().toStdString();
        requests.push_back(lastRequest.substr(0, lastRequest.find(" HTTP")));
        if (isSilent) return;
        const bool isLate = lastRequest.find(wantedDate) == std::string::npos;
        const int code = isLate ? 403 : lastRequest.starts_with(refused) ? status : 200;
        socket.write("HTTP/1.1 " + QByteArray::number(code)
                     + " X\r\nConnection: close\r\nDate: " + QByteArray::fromStdString(wantedDate) + "\r\nETag: " + tag
                     + "\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n\r\n");
        if (requests.back().starts_with("GET")) {
            socket.write(isSlow ? body.left(1) : body.chopped(missing));
            if (isSlow) return static_cast<void>(slow_ = &socket);
        }
        socket.disconnectFromHost();
    }

    QPointer<QTcpSocket> slow_;
};

struct GameConfigManagerTest : GameTest {
    Storage storage;
    std::string result;

    GameConfigManagerTest() {
        GameSwitcherSettings::Instance().ConfigStorage = {QString("http://127.0.0.1:%1/").arg(storage.serverPort()),
                                                          "us-east-1", "id", "the secret"};
    }
    ~GameConfigManagerTest() override {
        GameSwitcherSettings::Instance().ConfigStorage = {};
        Game::m_TimeOffset = {};
    }

    Routine<> Check(QString fileName) {
        try {
            const UnreadJson document = co_await GameConfigManager::CheckGameConfigVersion(fileName);
            result = ToText(*document.Parse());
        } catch (const GameConfigManager::ConnectionLost &error) {
            result = std::string("Try again: ") + error.what();
        } catch (const std::exception &error) {
            result = error.what();
        }
    }
    // The document, or the error.
    std::string CheckAndWait(const QString &fileName = "cfg_12") {
        result.clear();
        storage.requests.clear();
        StartRoutine(Check(fileName));
        WaitUntil([this] { return !result.empty(); });
        return result;
    }
    void WaitUntil(const std::function<bool()> &reached) {
        QElapsedTimer clock;
        for (clock.start(); !reached() && clock.elapsed() < 10000;) {
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
            time.Advance(0);
        }
    }
    // Starts a check and lets the game's time pass once the storage has received its requests.
    std::string CheckFor(double seconds, std::size_t requests) {
        result.clear();
        storage.requests.clear();
        StartRoutine(Check("cfg_12"));
        WaitUntil([&] { return storage.requests.size() == requests; });
        time.Advance(seconds);
        return result;
    }
    QString StoredTag() const { return Preferences::Plain().GetText("configS3ETag"); }
};

TEST_F(GameConfigManagerTest, DownloadsOnceForEachEntityTag) {
    Game::m_TimeOffset = std::chrono::days(1); // the device's clock is wrong
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, ElementsAre("HEAD /zephyrant/staging/cfg_12.gz.json", StartsWith("GET")));
    EXPECT_THAT(storage.lastRequest, HasSubstr(": AWS4-HMAC-SHA256 Credential=id/20240306/us-east-1/s3/"));
    EXPECT_THAT(storage.lastRequest, HasSubstr(": Wed, 06 Mar 2024 00:00:00 GMT"));
    EXPECT_EQ(StoredTag(), "\"one\"");

    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, ElementsAre(StartsWith("HEAD")));

    storage.tag = "\"two\"";
    storage.body = R"({"landmarkRadius":20})";
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":20})");
}

TEST_F(GameConfigManagerTest, WhoseClockIsWrongLearnsTheTimeFromTheStorage) {
    storage.wantedDate = "Tue, 05 Mar 2024 01:00:00 GMT";
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_EQ(Game::m_TimeOffset, std::chrono::hours(1));
}

TEST_F(GameConfigManagerTest, ADamagedCopyIsFetchedAgain) {
    CheckAndWait();
    Files::Write(Files::InDataFolder("configS3.json"), R"({"landmarkRad)");
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, testing::SizeIs(2));
    Files::Remove(Files::InDataFolder("configS3.json"));
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
}

TEST_F(GameConfigManagerTest, PlayersWithAFileGetInWhateverTheStorageDoes) {
    const std::pair<const char *, std::function<void()>> troubles[] = {
        {"refuses the key", [this] { storage.status = 403; }},
        {"has lost the file", [this] { storage.status = 404; }},
        {"fails only to send it", [this] { storage.status = 500, storage.refused = "GET"; }},
        {"breaks off", [this] { storage.missing = 5; }},
        {"sends a damaged file", [this] { storage.body.chop(1); }},
        {"is down", [this] { storage.close(); }},
        {"is not set up", [] { GameSwitcherSettings::Instance().ConfigStorage.Key = QString(); }}};
    const auto settings = GameSwitcherSettings::Instance().ConfigStorage;
    std::string last = CheckAndWait();
    int version = 1;
    for (const auto &[trouble, begin] : troubles) {
        const QString lastTag = StoredTag();
        storage.tag = QByteArray::number(++version);
        const QByteArray body = storage.body = "{\"landmarkRadius\":" + storage.tag + "}";
        begin();
        EXPECT_EQ(CheckAndWait(), last) << trouble;
        EXPECT_EQ(StoredTag(), lastTag) << trouble;

        GameSwitcherSettings::Instance().ConfigStorage = settings;
        if (!storage.isListening()) storage.listen(QHostAddress::LocalHost, QUrl(settings.Address).port());
        storage.status = 200;
        storage.refused.clear();
        storage.missing = 0;
        storage.body = body;
        last = CheckAndWait();
        EXPECT_EQ(last, body.toStdString()) << "after the storage " << trouble;
    }
}

TEST_F(GameConfigManagerTest, ASilentStorageDelaysNobodyForLong) {
    const std::string last = CheckAndWait();
    storage.isSilent = true;
    EXPECT_EQ(CheckFor(9, 1), "");
    time.Advance(2);
    EXPECT_EQ(result, last);
}

TEST_F(GameConfigManagerTest, ASlowDownloadGoesOnForTheNextStart) {
    const std::string last = CheckAndWait();
    storage.tag = "\"two\"";
    storage.body = R"({"landmarkRadius":20})";
    storage.isSlow = true;
    EXPECT_EQ(CheckFor(25, 2), "") << "it may still come";
    time.Advance(6);
    EXPECT_EQ(result, last);
    EXPECT_EQ(CheckAndWait(), last) << "after a reconnection";
    EXPECT_TRUE(storage.requests.empty()) << "it is downloaded only once";

    storage.Finish();
    WaitUntil([this] { return StoredTag() == "\"two\""; });
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":20})");
    EXPECT_THAT(storage.requests, ElementsAre(StartsWith("HEAD")));
}

TEST_F(GameConfigManagerTest, TheFirstDownloadMayTakeLong) {
    storage.isSlow = true;
    EXPECT_EQ(CheckFor(600, 2), "");
    storage.Finish();
    WaitUntil([this] { return !result.empty(); });
    EXPECT_EQ(result, R"({"landmarkRadius":12})");
}

// When servers begin to name a file, players still have the definitions that the gate has sent before.
TEST_F(GameConfigManagerTest, DefinitionsFromTheGateServeUntilTheFirstFileArrives) {
    ConfigCache::Update(*ParseJson(R"({"landmarkRadius":7})"), *ParseJson(R"("some version")"));
    storage.status = 503;
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":7})");
    EXPECT_EQ(ConfigCache::GetConfigId(), "some version");
    storage.status = 200;
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_EQ(ConfigCache::GetConfigId(), "EMPTY");
}

TEST_F(GameConfigManagerTest, WhoeverWaitsLearnsOfEveryFailure) {
    storage.status = 403;
    EXPECT_THAT(CheckAndWait(), HasSubstr("could not be found"));
    EXPECT_THAT(storage.requests, testing::SizeIs(1));
    storage.status = 200;
    storage.missing = 5;
    EXPECT_THAT(CheckAndWait(), StartsWith("Try again"));
    storage.missing = 0;
    storage.body.chop(1);
    EXPECT_THAT(CheckAndWait(), HasSubstr("damaged"));
    storage.close();
    EXPECT_THAT(CheckAndWait(), HasSubstr("could not be found"));
    for (const char *name : {"", "../../secrets", "a/b", "a?b", "a..b", "a\n"})
        EXPECT_THAT(CheckAndWait(name), HasSubstr("no configuration file")) << name;
    GameSwitcherSettings::Instance().ConfigStorage.Key = QString();
    EXPECT_THAT(CheckAndWait(), HasSubstr("No storage is set up"));
}

TEST(AWS4SignerTest, SignsAsTheServiceExpects) {
    // The first case of the signature's published test suite, "get-vanilla".
    const AWS4SignerForAuthorizationHeader signer{"https://example.amazonaws.com/", "GET", "service", "us-east-1"};
    const DateTime now = DateTime(std::chrono::sys_days(std::chrono::year(2015) / 8 / 30)) + std::chrono::hours(12)
                         + std::chrono::minutes(36);
    Http::Headers headers;
    EXPECT_EQ(signer.ComputeSignature(headers, "AKIDEXAMPLE", "wJalrXUtnFEMI/K7MDENG+bPxRfiCYEXAMPLEKEY", now),
              "AWS4-HMAC-SHA256 Credential=AKIDEXAMPLE/20150830/us-east-1/service/aws4_request, "
              "SignedHeaders=host;x-amz-date, "
              "Signature=5fa00fa31553b73ebf1942676e86291e8372ff2a2260956d9b8aae1d763fbf31");
}

} // namespace
