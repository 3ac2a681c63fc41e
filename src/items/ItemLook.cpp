// How each kind of item is called and pictured.
#include "core/utils/Format.h"
#include "items/ItemsHandler.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"

using Localization::Text;

namespace {

// A sprite or a text term, or what makes the name or the text for the item.
class Name {
  public:
    Name(const char *fixed) : fixed_(fixed) {}
    template<class Make> Name(Make make) : make_(make) {}

    QString Sprite(const BaseItem &item) const { return make_ ? make_(item) : QString(fixed_); }
    QString Translated(const BaseItem &item) const { return make_ ? make_(item) : Text(fixed_); }

  private:
    const char *fixed_ = "";
    QString (*make_)(const BaseItem &) = nullptr;
};

// What one item gives, where it stands below the picture.
enum class Unit { None, Time, Amount, Percent };

struct Look {
    const char *category;
    Name icon, title, description;
    Unit unit = Unit::None;
};

template<class Record> const Record &As(const BaseItem &item) { return static_cast<const Record &>(item); }

// The member of a list that belongs to the value of an enumeration.
template<class Value, std::size_t size> QString Pick(Value value, const char *const (&names)[size]) {
    const auto index = static_cast<std::size_t>(value);
    return index < size ? names[index] : "";
}

QString SpeedUp(const BaseItem &item) {
    return Pick(As<BaseItemSpeedUp>(item).SpeedUpType, {"", "Train", "Research", "Upgrade", "HealTroops"});
}

QString SpeedUpIcon(const BaseItem &item) {
    const auto type = As<BaseItemSpeedUp>(item).SpeedUpType;
    constexpr std::uint32_t hour = 3600;
    const bool isSpecial = item.Quantity == 6 * hour || item.Quantity == 10 * hour || item.Quantity == 12 * hour;
    return Pick(type, {isSpecial ? "speedup_special" : "speedup_l", "speedup_train", "speedup_research",
                       "speedup_construction", "speedup_heal"});
}

QString SpeedUpTitle(const BaseItem &item) {
    const QString type = SpeedUp(item);
    return type.isEmpty() ? ScriptLocalization::SpeedUpTitleMin() : "{TIME} " + Text(type + "SpeedUpTitle");
}

QString SpeedUpDescription(const BaseItem &item) {
    const QString type = SpeedUp(item);
    return type.isEmpty() ? ScriptLocalization::SpeedUpDescriptionMin() : Text(type + "SpeedUpDescription");
}

const Look looks[] = {
    {"speedUp", SpeedUpIcon, SpeedUpTitle, SpeedUpDescription, Unit::Time},
    {"marchSpeedUp",
     [](const BaseItem &item) -> QString { return item.Quantity == 70 ? "march_boots_special" : "march_boots"; },
     "SpeedUpMarchTitleMin", "SpeedUpMarchDescriptionMin", Unit::Percent},
};

const Look *Find(const BaseItem &item) {
    const auto found = std::ranges::find(looks, item.ServerCategory, &Look::category);
    return found == std::end(looks) ? nullptr : found;
}

QString Fill(QString text, const BaseItem &item) {
    const std::pair<const char *, QString> values[] = {{"{TIME}", Utils::FormatTimeFriendly(item.Quantity)},
                                                       {"{AMOUNT}", Utils::FormatNumber(item.Quantity)},
                                                       {"{POINTS}", Utils::FormatNumber(item.Quantity)},
                                                       {"{PERCENT}", QString::number(item.Quantity)},
                                                       {"{LEVEL}", QString::number(item.Level)}};
    for (const auto &[placeholder, value] : values) text.replace(placeholder, value);
    return text;
}

} // namespace

QString Item::GetIconSpriteName() const {
    const Look *look = Find(*itemData);
    return look ? look->icon.Sprite(*itemData) : QString();
}

QString Item::GetTitle() const {
    const Look *look = Find(*itemData);
    return look ? Fill(look->title.Translated(*itemData), *itemData) : QString();
}

QString Item::GetDescription() const {
    const Look *look = Find(*itemData);
    return look ? Fill(look->description.Translated(*itemData), *itemData) : QString();
}

QString Item::GetStoreTypeDisplay() const {
    const Look *look = Find(*itemData);
    switch (look ? look->unit : Unit::None) {
    case Unit::Time:
        return Utils::FormatTimeFriendlyShort(Quantity());
    case Unit::Amount:
        return Utils::FormatNumberKilo(Quantity());
    case Unit::Percent:
        return Utils::FormatNumber(Quantity()) + "%";
    default:
        return {};
    }
}
