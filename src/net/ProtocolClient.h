// The game servers' protocol: requests with replies, pushes, a heartbeat, over one secure WebSocket connection.
// Everything happens on the main thread.
#pragma once
#include "platform/Json.h"
#include "platform/Routine.h"
#include <memory>

class ProtocolClient {
  public:
    using Handler = std::function<void(const JsonPtr &body)>;
    using Closed = std::function<void(bool kicked)>;

    static inline std::shared_ptr<ProtocolClient> Current; // the session's; none while it has none
    static bool HasConnection() { return Current && Current->IsConnected(); }
    static constexpr double LongestSilence = 15; // seconds without a heartbeat after which it counts as lost
    static bool IsHeard() { return HasConnection() && Current->HeartbeatAge() < LongestSilence; }

    ProtocolClient(QString host, int port, Closed onClosed);
    ~ProtocolClient(); // closes without a word to onClosed

    // Ends when the handshake is done; throws std::runtime_error when there is no connection to be had: refused, not
    // trusted, silent for too long, or disconnected meanwhile. onClosed tells only of connections that were made. One
    // that falls silent later stays open: HeartbeatAge tells.
    Routine<> Connect();
    bool IsConnected() const;

    // Throws std::runtime_error when not connected. When the connection ends before the reply, the handler is called
    // with none; a server that stays connected may never answer.
    void Request(std::string_view route, const json::object &body, Handler reply);
    // Several handlers of one name are called in the order in which they were added.
    void On(std::string_view event, Handler push);

    void DetachClosed();
    void Disconnect();
    double HeartbeatAge() const; // seconds since the last heartbeat; each step of connecting counts as one, and so does
                                 // a message that is still on its way
    double LastPart() const;     // when something came of such a message, by FrameLoop::Now
    void WakeUp();               // after a sleep, ours included: asks for a heartbeat, and counts anew until it comes

  private:
    struct Connection;
    std::shared_ptr<Connection> connection_;
};
