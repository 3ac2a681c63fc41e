// The signed-in player: identity, castle, kingdom, alliance, power. Filled from the "user" object of the login and of
// later refreshes.
#pragma once
#include "state/PlayerProfile.h"
#include "state/Positions.h"

struct KingdomPassData {
    bool IsActive = false;
    int OriginalKingdomId = 0;
    DateTime ExpireAt;
};

// Write ::User where Qt's lists are included: Qt 6.11 declares another User there.
class User {
  public:
    explicit User(Node json) { UpdateUserData(json); }

    void UpdateUserData(Node json);
    // The same, but keeps the kingdom pass, which a refresh doesn't contain.
    void RefreshUserData(Node json);
    void SetKingdomPass(Node json);
    // On the battlefield, the pass is valid until shortly after the event's end; without an event there is none.
    void SetBattlefieldPass(std::optional<DateTime> eventFinish);

    void SetTitles(Node json);
    // Somebody bears a title from now on, or nobody. Returns whether this changes what the player bears.
    bool ChangeTitle(int realKingdomId, int title, bool isOwn);
    void SetAllianceName(const QString &name) { AllianceName = name; }
    void SetAllianceDisplayKingdomId(int realKingdomId);
    void SetUserAvatar(AvatarType avatar) { Avatar = avatar; }
    void SetCountryCode(const QString &code) { CountryCode = code; }
    ::PlayerProfile PlayerProfile() const; // what others see of the player

    std::vector<std::pair<int, int>> MyWonderTitles; // real kingdom id and title id; title 1 is the king
    int X = 0, Y = 0;                                // of the castle, in the world's grid
    std::int64_t Power = 0;
    QString Source;
    AvatarType Avatar = AvatarType::None;
    bool NeverBeenInAlliance = false;
    int KingdomId = 0;         // where the castle is now
    int OriginalKingdomId = 0; // its home kingdom
    int AllianceRank = 0;
    QString AllianceAcronym, AllianceName, Name;
    int Id = 0;
    int AllianceId = 0;
    KingdomPassData KingdomPass;
    QString CountryCode;
    DateTime CreatedAt;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceKingdomId = 0; // the display number
    QString AllianceCountryCode;
    QString Description; // written by the player
    std::int64_t TroopsKilled = 0;
    int CastleLevel = 0;

    bool IsInAlliance() const { return AllianceId != 0; }
    bool IsInAvABattlefield() const { return KingdomId > 511; }
    ::PlayerSide GetPlayerSide() const { return PlayerSide == PlayerSide::None ? PlayerSide::South : PlayerSide; }
    int GetUserDaySinceCreated() const;
    QString GetAdviseAvatarIcon() const;
    static QString AvatarSprite(::PlayerSide side, int avatar); // the portrait of any player
    static bool AvatarLooksLeft(int avatar);                    // that portrait; the others look to the right
    QString GetAdvisorSprite() const;                           // the player's adviser, who depends on the side

    ::GridPosition GridPosition() const { return {X, Y}; }
    bool OwnCoordinates(::GridPosition tile) const { return tile == ::GridPosition{X, Y}; }
    DisplayPosition DisplayCoordinates() const;
    int DisplayKingdomId() const;
    int MyOrOriginalRealKingdom() const { return KingdomPass.IsActive ? KingdomPass.OriginalKingdomId : KingdomId; }
    int MyOrOriginalDisplayKingdom() const;

    bool IsKing(int realKingdomId) const;
    bool IsKingAtHome() const { return IsKing(OriginalKingdomId); }
    int CountCrowns() const; // a king may also become High King
    bool IsAKing() const { return CountCrowns() > 0; }
    bool IsSuperKing() const;

  private:
    void Read(Node json);
};
