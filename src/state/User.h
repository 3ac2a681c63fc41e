// The signed-in player: identity, castle, kingdom, alliance, power. Filled from the "user" object of the login and of
// later refreshes, and mirrored into the player's own public profile.
#pragma once
#include "account/PlayerProfile.h"
#include "platform/Json.h"

struct KingdomPassData {
    bool IsActive = false;
    int OriginalKingdomId = 0;
    DateTime ExpireAt;
};

class User {
  public:
    explicit User(Node json) { UpdateUserData(json); }

    void UpdateUserData(Node json);
    // The same, but the pass and the profile stay: a refresh tells nothing of them.
    void RefreshUserData(Node json);
    void SetKingdomPass(Node json);

    std::vector<std::pair<int, int>> MyWonderTitles; // real kingdom id and title id; title 1 is the king
    int X = 0, Y = 0;
    std::int64_t Power = 0;
    QString Source;
    AvatarType Avatar = AvatarType::None;
    bool NeverBeenInAlliance = false;
    int KingdomId = 0;         // where the castle stands now
    int OriginalKingdomId = 0; // its home
    int AllianceRank = 0;
    QString AllianceAcronym, AllianceName, Name;
    int Id = 0;
    int AllianceId = 0;
    KingdomPassData KingdomPass;
    QString CountryCode;
    DateTime CreatedAt;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceKingdomId = 0;
    ::PlayerProfile PlayerProfile;

    bool IsInAlliance() const { return AllianceId != 0; }
    bool IsInAvABattlefield() const { return KingdomId > 511; }
    ::PlayerSide GetPlayerSide() const { return PlayerSide == PlayerSide::None ? PlayerSide::South : PlayerSide; }
    int GetUserDaySinceCreated() const;

  private:
    void Read(Node json);
};
