// Reports of fights: between players' armies, of rallies against forts, and of marches against monsters.
#pragma once
#include "bonuses/UIBonusListing.h"
#include "events/EventTheme.h"
#include "items/ItemRewards.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "state/Forts.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"

enum class ReportBattleResult { Win, Lose, Draw };

// The losses of an army.
struct FightLosses {
    std::int64_t Power = 0, Sent = 0;
    std::int64_t Lost = 0;   // as the servers count them
    std::int64_t Killed = 0; // including the prisoners
    std::int64_t Imprisoned = 0, Wounded = 0, Survived = 0;

    struct Figure {
        QString Label, Value;
        enum Meaning { Plain, Loss, Gain } Is = Plain;
    };
    std::vector<Figure> Figures(QString (*format)(std::int64_t)) const; // as shown to the player
};

// One participant's share of a fight.
struct RallyMemberReport {
    std::uint32_t ID = 0;
    QString Name, AllianceAcronym;
    std::int64_t TroopsCount = 0;
    std::int64_t TroopsKilledBy = 0, TroopsInjuredBy = 0; // enemy troops killed and injured by this player
    // By tier and type. The killed ones include those that were taken prisoner.
    std::optional<TroopsData> AllTroops;
    TroopsData TroopsKilled, TroopsImprisoned, TroopsRemaining, TroopsInjured;
    std::vector<ItemModel> LootItems;
    std::int64_t XpEarned = 0, XpBonus = 0;

    void Read(Node json);
};
using RallyMembers = OrderedMap<std::uint32_t, RallyMemberReport>;

class ReportFight : public MailThreadReport {
  public:
    using MailThreadReport::MailThreadReport;

    ReportBattleResult IsWinner = ReportBattleResult::Lose; // from the player's view

    QString GetDarkBattleStatus() const;  // "Victory!" in colours for light backgrounds
    QString GetLightBattleStatus() const; // the same for dark ones
    QString GetListTitle() const override { return GetDarkBattleStatus() + " " + GetTitle(); }
    Heading GetHeading() const override;
    // Notifies of the outcome, gains and losses. A tap opens the report.
    void ShowNotice() const override;
    virtual QString GetNoticeTitle() const { return GetTitle(); } // after the outcome
    // What makes a victory a special one, for its notice, which then shines. Empty for an everyday one.
    virtual QString GetFeat() const { return {}; }
    virtual UIComponentNotification::Rewards GetPrizes() const = 0;
    virtual GridPosition PlaceOfFight() const = 0;
    virtual const FightLosses &OwnLosses() const = 0; // of the player's side
};

class ReportBattle : public ReportFight {
  public:
    struct Army {
        int Id = 0; // of the player who leads it
        QString Name, AllianceAcronym;
        GridPosition Coordinates2D; // of the city
        FightLosses Losses;
        std::optional<ScoutReportCommander> Commander;
        OrderedMap<int, float> Bonuses; // fractions by type
        std::optional<std::vector<ItemModel>> ItemsGained;
        RallyMembers Members;
        bool HasPlayer = false; // the player's troops were there

        QString DisplayName() const { return WithAcronym(AllianceAcronym, Name); }
        std::vector<FightLosses::Figure> BattleData() const;
    };

    explicit ReportBattle(Node entry);

    Army Attacker, Defender;
    ReportBattleSide BattlePlayerSide = ReportBattleSide::Attacker;
    QString Winner; // "attacker", "defender" or "none"
    ReportTargetType TargetType = ReportTargetType::Gathering;
    GridPosition BattleReport2DCoords;
    bool IsDefinedKingdom = false;
    int DefenderWonderId = 0;
    bool LostAllTroops = false;                  // the player's side did, so the report has no details
    OrderedMap<int, std::int64_t> ResourcesList; // that the player's side won or lost, by type

    bool IsRallyReport() const { return ClientType == ReportType::RallyPlayer; }
    bool IsAttackOnTile() const { return TargetType == ReportTargetType::Gathering; }
    bool IsWonder() const { return TargetType == ReportTargetType::Wonder; }
    bool UserIsAttacker() const { return Attacker.HasPlayer; }
    const Army &Own() const { return Attacker.HasPlayer ? Attacker : Defender; }
    // Of ResourcesList. A player with troops on both sides sees what the attacker has won.
    bool AreResourcesLost() const { return Defender.HasPlayer && !Attacker.HasPlayer; }
    bool IsAllysCity() const; // the player's troops reinforced the attacked city
    bool IsOwnCity() const;
    std::int64_t OwnTroopsLost() const; // by the player as a defender, not by allies
    QString TranslatedWonderName() const;
    QString BattleDefenderName() const;      // the wonder's name if nobody holds it
    std::vector<int> AppliedBonuses() const; // the types that apply to this kind of fight

    bool IsFromKnownKingdom() const override { return IsDefinedKingdom; }
    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetNoticeTitle() const override; // names the enemy instead of the place
    QString GetFeat() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    QString GetListIcon() const override { return IsRallyReport() ? "queue_rally_icon" : "attack_icon"; }
    UIComponentNotification::Rewards GetPrizes() const override;
    GridPosition PlaceOfFight() const override { return BattleReport2DCoords; }
    const FightLosses &OwnLosses() const override { return Own().Losses; }

  private:
    void ReadArmy(Node json, Army &army);
};

class ReportFort : public ReportFight {
  public:
    explicit ReportFort(Node entry);

    int AttackerId = 0; // the rally's leader
    RallyMembers AttackerMembers;
    std::optional<ScoutReportCommander> AttackerCommander;
    int FortLevel = 0, FortTypeId = 0;
    FortDetails::Type FortType{};
    ::EventTheme EventTheme = ::EventTheme::Generic;
    GridPosition Place;
    FightLosses Losses;

    QString FortName() const;
    QString GetFeat() const override;
    QString GetMonsterSprite() const;
    QString GetListIcon() const override { return GetMonsterSprite(); }
    UIComponentNotification::Rewards GetPrizes() const override;
    GridPosition PlaceOfFight() const override { return Place; }
    const FightLosses &OwnLosses() const override { return Losses; }

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
};

class ReportMonsterAttack : public ReportFight {
  public:
    explicit ReportMonsterAttack(Node entry);

    bool IsFirstKill = false; // of this level
    DisplayPosition Location; // the servers don't tell the kingdom
    int MonsterLevel = 0;
    KingdomsHandler::MonsterKingdomType MonsterKingdomType{};
    ::EventTheme EventTheme = ::EventTheme::Generic;
    std::vector<ItemModel> LootItems;
    std::int64_t XpEarned = 0, XpBonus = 0;
    FightLosses Losses;

    bool IsInSuperWonder() const { return MonsterKingdomType == KingdomsHandler::MonsterKingdomType::Super; }
    GridPosition Place() const; // in the kingdom where the player can have met this monster
    bool HasWon() const { return IsWinner == ReportBattleResult::Win; }
    QString MonsterName() const;
    QString GetNoticeTitle() const override { return IsFirstKill ? GetSubtitle() : GetTitle(); }
    QString GetFeat() const override;
    QString GetMonsterSprite() const;
    QString GetListIcon() const override { return GetMonsterSprite(); }
    UIComponentNotification::Rewards GetPrizes() const override { return ItemRewards::Name(LootItems); }
    GridPosition PlaceOfFight() const override { return Place(); }
    const FightLosses &OwnLosses() const override { return Losses; }

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
};
