#include "ui/notices/Premise.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UINotification.h"

bool Premise::Check() const {
    if (!holds_ || holds_()) return true;
    UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::ChangedMeanwhile());
    return false;
}

Premise Premise::operator&&(const Premise &other) const {
    if (!holds_ || !other.holds_) return holds_ ? *this : other;
    Premise both([one = holds_, two = other.holds_] { return one() && two(); });
    both.subscribe_ = [one = subscribe_, two = other.subscribe_](const Action &check) {
        auto all = std::make_shared<std::pair<Subscription, Subscription>>(one(check), two(check));
        return Subscription([all] {
            all->first.End();
            all->second.End();
        });
    };
    return both;
}

Premise::Action Premise::Guard(Action action) const {
    if (!holds_) return action;
    return [premise = *this, action = std::move(action)] {
        if (premise.Check()) action();
    };
}

Subscription Premise::Watch(Action close) const {
    if (!subscribe_) return {};
    return subscribe_([premise = *this, close = std::move(close)] {
        if (!premise.Check()) close();
    });
}
