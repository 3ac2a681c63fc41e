// A condition without which a question to the player makes no sense, with the events that may change it:
//
//     const Premise isOnItsWay([id] { return FindMarch(id) != nullptr; }, GameManager::UpdateMarchMenu);
//     UIWindowGeneralPopup::Confirm(title, question, [id] { Recall(id); }, isOnItsWay);
//
// The question closes as soon as the condition no longer holds, and a notice tells the player so. The condition is
// checked once more when the player agrees, so it may also depend on the time.
#pragma once
#include "platform/Event.h"

class Premise {
  public:
    using Action = std::function<void()>;

    Premise() = default; // always holds
    template<class... Sources> explicit Premise(std::function<bool()> holds, Sources &...news)
        : holds_(std::move(holds))
        , subscribe_([&news...](const Action &check) {
            auto all = std::make_shared<std::vector<Subscription>>();
            (all->push_back(news.Subscribe([check](const auto &...) { check(); })), ...);
            return Subscription([all] { all->clear(); });
        }) {}

    // Holds as long as the function returns the same as now.
    template<class Value, class... Sources> static Premise Unchanged(Value value, Sources &...news) {
        return Premise([value, asked = value()] { return value() == asked; }, news...);
    }

    Premise operator&&(const Premise &other) const; // holds while both do

    Action Guard(Action action) const;      // does it only if the premise still holds, and tells the player otherwise
    Subscription Watch(Action close) const; // closes the question once the premise has ended

  private:
    bool Check() const;

    std::function<bool()> holds_;
    std::function<Subscription(const Action &check)> subscribe_;
};
