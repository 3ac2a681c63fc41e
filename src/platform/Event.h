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

// Ends its subscription when it is destroyed. Components keep theirs with Component::While….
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

// Subscribers are called in the order in which they subscribed, with the list as it was when the raising began, less
// those that have ended since. What one throws is recorded, and the others are called all the same.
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

    // Replaced as a whole at every change, so that a raising in progress keeps its own.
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
