// The answer to one request.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class Response {
  public:
    static constexpr int OK = 200, REPEATED = 208, NOT_FOUND = 404, OUTDATED = 409, FAIL = 500;

    Response() = default;
    // For a command equal to one already waiting for its reply. Only the first caller handles the reply.
    static Response Repeated() { return Response(REPEATED); }
    // For a request that could not be sent. Unlike one without a reply, it certainly had no effect.
    static Response NotSent() { return Response(FAIL); }

    // The player's power has changed, through "addPower" in a reply or through a push.
    static inline Event<> UpdatePower;
    static void UpdateAllPower() { UpdatePower(); }

    int Code() const { return code_; }              // 0 if there was no reply with a code
    Node Message() const { return Node(message_); } // the reply's "msg"; an empty node if there is none
    bool IsOk() const { return code_ == OK; }
    bool IsRepeated() const { return code_ == REPEATED; }
    // false for a command without a reply, which may have been carried out: keep its changes here until the next login.
    bool IsRefused() const { return code_ != 0 && !IsOk() && !IsRepeated(); }

    void Set(const JsonPtr &reply);

  private:
    explicit Response(int code) : code_(code) {}
    int code_ = 0;
    JsonPtr message_;
};
