// A value that can be watched: a subscriber gets the current value at once and every later one.
#pragma once
#include "platform/Event.h"

template<class T> class Observable {
  public:
    Observable() = default;
    explicit Observable(T value) : value_(std::move(value)) {}

    const T &Value() const { return value_; }
    operator const T &() const { return value_; }

    // Notifies subscribers only if the value differs. Documents (JsonPtr) are compared by identity, not by content.
    void Set(T value) {
        if (!(value == value_)) SetAndNotify(std::move(value));
    }
    void SetAndNotify(T value) {
        value_ = std::move(value);
        const T published = value_; // a subscriber may change value_
        changed_(published);
    }

    [[nodiscard]] Subscription Subscribe(std::function<void(const T &)> call) {
        Subscription subscription = changed_.Subscribe(call);
        CrashLog::Guarded([&] { call(T(value_)); });
        return subscription;
    }

  private:
    T value_{};
    Event<const T &> changed_;
};
