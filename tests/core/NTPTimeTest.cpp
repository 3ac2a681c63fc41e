#include "core/device/NTPTime.h"
#include "Network.h"
#include "core/ServerClock.h"
#include <QNetworkDatagram>
#include <QUdpSocket>
#include <QtEndian>

using namespace std::chrono_literals;

namespace {

// A time server on the loopback address that gives every request the same answer.
struct TimeServer {
    explicit TimeServer(QByteArray answer) : reply(std::move(answer)) {
        socket.bind(QHostAddress::LocalHost);
        QObject::connect(&socket, &QUdpSocket::readyRead, &socket, [this] {
            const QNetworkDatagram request = socket.receiveDatagram();
            requests.append(request.data());
            if (!reply.isEmpty()) socket.writeDatagram(request.makeReply(reply));
        });
    }
    QString Name() const { return QString("127.0.0.1:%1").arg(socket.localPort()); }
    QUdpSocket socket;
    QByteArray reply;
    QList<QByteArray> requests;
};

QByteArray Reply(quint32 seconds, quint32 fraction, int size = 48) {
    QByteArray reply(48, '\0');
    qToBigEndian(seconds, reply.data() + 40);
    qToBigEndian(fraction, reply.data() + 44);
    return reply.left(size);
}

constexpr quint32 epoch = 2'208'988'800; // 1970 in seconds since 1900

class NTPTimeTest : public NetworkTest {
  protected:
    void Measure(const QStringList &servers) {
        NTPTime::Servers() = servers;
        Game::m_TimeOffset = unmeasured;
        StartRoutine(NTPTime::GetOffset());
        WaitFor(
            [] { return Game::m_TimeOffset != unmeasured || ReportedErrors().contains("All NTP servers failed."); });
    }
    static constexpr TimeSpan unmeasured{-1};
};

TEST_F(NTPTimeTest, ReadsTheTransmitTimestamp) {
    time.SetUtc(DateTime(0s));
    const struct {
        quint32 seconds, fraction;
        TimeSpan offset;
    } cases[] = {{epoch, 0, 0s},
                 {epoch, 1u << 31, 500ms},
                 {epoch + 1, 0xFFFFFFFF, 1999ms},
                 {epoch - 60, 0, -60s},
                 {5, 0, std::chrono::seconds((1LL << 32) + 5 - epoch)}}; // the counter overflows in 2036
    for (const auto &c : cases) {
        TimeServer server(Reply(c.seconds, c.fraction));
        Measure({server.Name()});
        EXPECT_EQ(Game::m_TimeOffset, c.offset) << c.seconds << " " << c.fraction;
        ASSERT_EQ(server.requests.size(), 1);
        EXPECT_EQ(server.requests[0], QByteArray(1, 0x1B) + QByteArray(47, '\0'));
    }
}

TEST_F(NTPTimeTest, GoesOnUntilOneServerAnswersWell) {
    time.SetUtc(DateTime(0s));
    TimeServer cut(Reply(epoch + 9, 0, 47)), clueless(Reply(0, 0)), good(Reply(epoch + 7, 0)), alsoGood(good.reply);
    Measure({cut.Name(), clueless.Name(), good.Name(), alsoGood.Name()});
    EXPECT_EQ(Game::m_TimeOffset, 7s);
    EXPECT_EQ(good.requests.size() + alsoGood.requests.size(), 1);

    Measure({cut.Name(), clueless.Name()});
    EXPECT_EQ(Game::m_TimeOffset, unmeasured) << "a failed measurement must leave the offset alone";
}

TEST_F(NTPTimeTest, GivesASilentServerThreeSeconds) {
    TimeServer silent({});
    NTPTime::Servers() = {silent.Name()};
    StartRoutine(NTPTime::GetOffset());
    WaitFor([&] { return !silent.requests.isEmpty(); });
    time.Advance(2.9);
    EXPECT_TRUE(ReportedErrors().isEmpty());
    time.Advance(0.2);
    EXPECT_EQ(ReportedErrors().size(), 2) << "the server and the whole measurement";
}

} // namespace
