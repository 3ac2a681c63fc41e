// The answer to one request.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class Response {
  public:
    static constexpr int OK = 200, REPEATED = 208, FAIL = 500, OUTDATED = 409;

    Response() = default;
    // For whoever asked for what somebody else was already waiting for: that one acts on the answer and tells it.
    static Response Repeated() { return Response(REPEATED); }
    // For what could not even be asked for. Unlike something without an answer, it hasn't counted.
    static Response NotSent() { return Response(FAIL); }

    // Somebody's power has changed, by a reply's "addPower" or by a push.
    static Event<> UpdatePower;
    static void UpdateAllPower() { UpdatePower(); }

    int Code() const { return code_; }              // 0 until a reply with a code arrived
    Node Message() const { return Node(message_); } // the reply's "msg"; reading a key of an absent one finds nothing
    bool IsOk() const { return code_ == OK; }
    bool IsRepeated() const { return code_ == REPEATED; }
    // Neither is a command without an answer, which may have counted: what it has changed here stays until the next
    // snapshot tells.
    bool IsRefused() const { return code_ != 0 && !IsOk() && !IsRepeated(); }

    void Set(const JsonPtr &reply);

  private:
    explicit Response(int code) : code_(code) {}
    int code_ = 0;
    JsonPtr message_;
};
