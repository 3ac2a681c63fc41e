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

    static inline std::shared_ptr<ProtocolClient> Current; // the session's connection, or null
    static bool HasConnection() { return Current && Current->IsConnected(); }
    static constexpr double HeartbeatTimeout = 15; // seconds without a heartbeat until the connection counts as lost
    static bool IsResponding() { return HasConnection() && Current->HeartbeatAge() < HeartbeatTimeout; }

    ProtocolClient(QString host, int port, Closed onClosed);
    ~ProtocolClient(); // closes the connection without calling onClosed

    // Returns when the handshake is done. Throws std::runtime_error if the connection fails: refused, not trusted,
    // silent for `patience` seconds once it is accepted, or disconnected meanwhile. onClosed is only called for
    // connections that were established. A connection that falls silent later stays open; check HeartbeatAge.
    Routine<> Connect(double patience = HeartbeatTimeout);
    bool IsConnected() const;

    // Throws std::runtime_error if not connected. The handler receives null if the reply can't be read, and if the
    // connection ends before a readable one. A connected server may never reply.
    void Request(std::string_view route, const json::object &body, Handler reply);
    // Handlers of the same event are called in the order in which they were added.
    void On(std::string_view event, Handler push);

    void DetachClosed();
    void Disconnect();
    double HeartbeatAge() const; // seconds since the last heartbeat, also asleep ones; each step of connecting and each
                                 // part of an incomplete message counts as one
    double LastActivity() const; // time of the last such step or part, by FrameLoop::Now
    void RestartHeartbeat(); // call after the device or the game slept: requests a heartbeat and resets HeartbeatAge

  private:
    struct Connection;
    std::shared_ptr<Connection> connection_;
};
