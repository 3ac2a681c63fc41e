#include "map/MapDefinitions.h"
#include "bonuses/SentBonuses.h"
#include "localization/Format.h"

namespace Game {

OrderedMap<std::uint32_t, LandmarkBonus> LandmarkBonuses;
std::uint16_t LandmarkRadius = 0;
std::vector<std::pair<MapCacheResource::ResourceType, int>> AttackableTilesLevels;
::ResourceTilesConfig ResourceTilesConfig;
::SearchMapConfig SearchMapConfig;
std::vector<Wonder> Wonders;
std::vector<WonderTile> WonderTiles;
std::uint32_t m_MaxBookmarksCapacity = 0;
std::uint64_t m_LimitJumpersResources = 0;
float m_TradeMarchBaseSpeed = 0;
OrderedMap<std::uint32_t, WonderTitle> wonderTitles, superWonderTitles;

} // namespace Game

void TileBonus::Read(Node json) {
    Fields{json}("items", ItemsIds)("minItems", MinItems)("maxItems", MaxItems)("neededLoad", NeededLoad);
    Fields{json["booster"]}("bonusType", BonusType)("bonusValue", BonusValue)("seconds", BonusDuration);
}

QString TileBonus::BoostText() const {
    return QString("%1 +%2% · %3")
        .arg(SentBonuses::GetBonusLocalizedName(BonusType), Utils::FormatNumber(BonusValue),
             Utils::FormatTimeFriendly(BonusDuration));
}

void ResourceTilesConfig::Read(Node json) {
    data.clear();
    for (int type = 1; type <= 26; ++type) {
        if (type > 5 && type < 11) continue; // neither a resource nor a monument
        if (const Node levels = json[std::to_string(type)]) Fields::ReadInto(levels, data.Add(type));
    }
}

const TileBonus *ResourceTilesConfig::Find(int resourceType, int level) const {
    const auto *levels = data.Find(resourceType);
    return levels ? levels->Find(level) : nullptr;
}

void WonderTitle::Read(Node json) {
    ForEach(json, [this](std::string_view bonus, Node value) { // as text, because mocking titles have negative values
        BonusesList.emplace_back(ConvertJson::KeyTo<int>(bonus), ConvertJson::ToInt32(ConvertJson::ToString(value)));
    });
}

void Wonder::Read(Node json) {
    TypeId = ConvertJson::ToInt32(json.At(0));
    const Node details = json.At(1);
    Fields{details}("troops", Troops)("contestedPeriod", ContestedDuration)("protectedPeriod", ProtectedDuration)(
        "forestRadius", ForestRadius)("size", Size);
    for (const auto &[bonus, value] : details["bonuses"].Members())
        if (const int amount = ConvertJson::ToInt32(value); amount >= 1)
            Bonuses.Add(ConvertJson::KeyTo<int>(bonus), amount);
}

WonderTile::WonderTile(int kingdomType, Node json)
    : KingdomType(kingdomType == 10 || kingdomType == 20 ? ::KingdomType(kingdomType) : ::KingdomType::Normal)
    , X(ConvertJson::ToInt32(json.At(0)))
    , Y(ConvertJson::ToInt32(json.At(1)))
    , TypeId(ConvertJson::ToInt32(json.At(2))) {}
