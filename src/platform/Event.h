// Lists of functions that are called when something happens.
//
//     Event<int> UpdateUnreadMessages;
//     Subscription s = UpdateUnreadMessages.Subscribe([](int count) { … });   // ends with s
//     UpdateUnreadMessages(3);
#pragma once
#include "platform/CrashLog.h"
#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

// Ends the subscription when destroyed. Components keep theirs with WhileActive or WhileAlive.
class Subscription {
  public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : end_(std::move(end)) {}
    Subscription(Subscription &&other) noexcept : end_(std::exchange(other.end_, nullptr)) {}
    Subscription &operator=(Subscription &&other) noexcept {
        std::swap(end_, other.end_);
        other.End();
        return *this;
    }
    ~Subscription() { End(); }
    void End() {
        if (auto end = std::exchange(end_, nullptr)) end();
    }

  private:
    std::function<void()> end_;
};

// Subscribers are called in the order in which they subscribed. While an event is being raised, new subscribers are not
// called yet, and ended ones are skipped. Exceptions are recorded and don't keep the others from being called.
// Subscribing is safe from any thread; raise on the main thread.
template<class... Args> class Event {
  public:
    using Call = std::function<void(Args...)>;

    Event() = default;
    Event(const Event &) = delete;

    [[nodiscard]] Subscription Subscribe(Call call) {
        auto entry = std::make_shared<Entry>(std::move(call));
        list_->Change([&](Entries &entries) { entries.push_back(entry); });
        return Subscription([list = std::weak_ptr(list_), entry] {
            entry->ended = true;
            if (auto alive = list.lock()) alive->Change([&](Entries &entries) { std::erase(entries, entry); });
        });
    }

    bool HasSubscribers() const { return !list_->Get()->empty(); }

    void operator()(Args... args) const {
        const auto entries = list_->Get();
        for (const auto &entry : *entries)
            if (!entry->ended) CrashLog::Guarded([&] { entry->call(args...); });
    }

  private:
    struct Entry {
        explicit Entry(Call c) : call(std::move(c)) {}
        Call call;
        std::atomic<bool> ended = false;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    // Copied on every change, so that a call in progress keeps iterating over the old entries.
    struct List {
        std::mutex mutex;
        std::shared_ptr<const Entries> entries = std::make_shared<Entries>();
        template<class Edit> void Change(Edit edit) {
            std::lock_guard lock(mutex);
            auto next = std::make_shared<Entries>(*entries);
            edit(*next);
            entries = std::move(next);
        }
        std::shared_ptr<const Entries> Get() {
            std::lock_guard lock(mutex);
            return entries;
        }
    };

    std::shared_ptr<List> list_ = std::make_shared<List>();
};
