#include "overlay/UIComponentBoostsButton.h"
#include "bonuses/Booster.h"
#include "city/ActiveSkin.h"
#include "commanders/PlayerItems.h"
#include "items/BoosterItems.h"
#include "items/ItemDoors.h"
#include "ui/framework/OverlayActions.h"

void UIComponentBoostsButton::Awake() { OnClick("tapCityBoostsButton", ItemDoors::OpenBoosters); }

void UIComponentBoostsButton::OnEnable() {
    KeepFresh([this] { DisplayBoosters(); }, Overlay::everySecond);
}

static QString IconOf(const Booster &boost) {
    if (boost.IsGlobalBuff) return "promo_crown";
    if (boost.Is(Booster::castleSkin)) {
        const QString sprite = Game::ActiveSkin.SpriteName();
        return sprite.isEmpty() ? "boostArrow" : sprite;
    }
    if (boost.BoosterName.startsWith("suppliesSlot")) {
        const int slot = boost.BoosterName.mid(12).toInt();
        const auto worn = std::ranges::find(Game::Commanders.CommanderSupplyItems, slot, &CommanderSupplyItem::SlotId);
        return worn == Game::Commanders.CommanderSupplyItems.end() ? QString("suppliesActiveTime")
                                                                   : QString("commander_supplies_%1").arg(worn->ItemId);
    }
    const bool hasPicture =
        boost.BoosterName.startsWith("expertise_")
        || std::ranges::find(BoosterItemsData, boost.BoosterName, &BoosterItemData::Name) != BoosterItemsData.end();
    return hasPicture ? boost.BoosterName : "boostArrow";
}

void UIComponentBoostsButton::DisplayBoosters() {
    constexpr int switchDuration = 4;
    std::vector<Booster> boosts = Game::ActiveBoosts;
    std::erase_if(boosts, [](const Booster &boost) { return boost.Is(Booster::allianceShield); }); // looks like the own
    if (boosts.empty()) {
        _button->setIcon("boostArrow");
        return _label->setText("");
    }
    if (++seconds_ > switchDuration) {
        seconds_ = 1;
        ++shown_;
    }
    const Booster &boost = boosts[shown_ % boosts.size()];
    _button->setIcon(IconOf(boost));
    _label->setText(boost.IsPermanent ? "" : Overlay::FormatCompactTime(boost.TimeLeft()));
}

#include "moc_UIComponentBoostsButton.cpp"
