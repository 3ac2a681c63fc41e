#include "ui/overlay/UIComponentBoostsButton.h"
#include "items/BoosterItems.h"
#include "platform/Tween.h"
#include "state/Booster.h"
#include "ui/overlay/OverlayActions.h"

void UIComponentBoostsButton::Awake() { OnClick("tapCityBoostsButton", "Window - Boosters"); }

void UIComponentBoostsButton::OnEnable() {
    _button->setOpacity(1);
    KeepFresh([this] { DisplayBoosters(); }, Overlay::everySecond);
}

static QString IconOf(const Booster &boost) {
    if (boost.BoosterName.contains("suppliesSlot")) return "suppliesActiveTime";
    const auto isNamed = [&boost](const BoosterItemData &kind) { return kind.Name == boost.BoosterName; };
    const bool hasPicture =
        boost.BoosterName.startsWith("expertise_") || std::ranges::any_of(BoosterItemsData, isNamed);
    return hasPicture ? boost.BoosterName : "boostArrow";
}

void UIComponentBoostsButton::DisplayBoosters() {
    constexpr int switchDuration = 4;
    auto &boosts = Game::ActiveBoosts;
    std::erase_if(boosts, [](const Booster &boost) { return boost.Expired(); });
    if (boosts.empty()) {
        _button->setIcon("boostArrow");
        return _label->setText("");
    }
    shown_ %= boosts.size();
    if (++seconds_ > switchDuration && boosts.size() > 1) return StartRoutine(IShowNext());
    _button->setIcon(IconOf(boosts[shown_]));
    _label->setText(boosts[shown_].TimeLeftString());
}

Routine<> UIComponentBoostsButton::IShowNext() {
    constexpr double fade = 0.3;
    co_await Tween(fade, QEasingCurve::Linear, [this](double t) { _button->setOpacity(1 - t); });
    seconds_ = 0;
    ++shown_;
    DisplayBoosters();
    co_await Tween(fade, QEasingCurve::Linear, [this](double t) { _button->setOpacity(t); });
}

#include "moc_UIComponentBoostsButton.cpp"
