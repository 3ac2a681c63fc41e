#include "state/User.h"
#include "TestMain.h"

namespace {

struct UserTest : GameTest {
    JsonPtr login = ParseJson(R"({"id":4711,"name":"Ann","k":12,"x":30,"y":41,"power":1200,"side":1,"avatarId":2,
        "allianceId":7,"allianceAcronym":"ABC","countryCode":"DE","titles":{"7":2,"12":1},
        "createdAt":"2024-03-04T01:00:00.000Z"})");
    User user{Node(login)};
};

TEST_F(UserTest, ReadsTheLogin) {
    EXPECT_EQ(user.Id, 4711);
    EXPECT_EQ(user.PlayerProfile().DisplayName(), "<ABC> Ann");
    EXPECT_EQ(user.MyWonderTitles, (std::vector<std::pair<int, int>>{{7, 2}, {12, 1}}));
    EXPECT_EQ(user.GetUserDaySinceCreated(), 0);
    time.Advance(3600);
    EXPECT_EQ(user.GetUserDaySinceCreated(), 1);
}

TEST_F(UserTest, AnUpdateKeepsWhatItDoesNotNameButForgetsMembershipAndPass) {
    user.SetKingdomPass(ParseJson(R"({"fromKingdomId":3,"expireAt":"soon"})").get());
    EXPECT_TRUE(user.KingdomPass.IsActive);
    const JsonPtr update = ParseJson(R"({"k":512,"allianceId":null,"power":1300})");
    user.RefreshUserData(update);
    EXPECT_TRUE(user.KingdomPass.IsActive);
    EXPECT_EQ(user.PlayerProfile().Power, 1300);
    EXPECT_EQ(user.PlayerProfile().DisplayName(), "Ann");
    user.UpdateUserData(update);
    EXPECT_FALSE(user.KingdomPass.IsActive);
    EXPECT_EQ(user.Name, "Ann");
    EXPECT_EQ(user.CountryCode, "XX");
    EXPECT_FALSE(user.IsInAlliance());
    EXPECT_TRUE(user.NeverBeenInAlliance);
    EXPECT_TRUE(user.IsInAvABattlefield());
}

TEST_F(UserTest, ADateThatIsNoneCostsNothingElse) {
    const DateTime createdAt = user.CreatedAt;
    user.UpdateUserData(ParseJson(R"({"name":"Bo","createdAt":"yesterday","allianceId":9})").get());
    EXPECT_EQ(user.CreatedAt, createdAt);
    EXPECT_EQ(user.AllianceId, 9);
}

} // namespace
