// The list of an alliance's 150 members. It should open in under 40 ms of CPU time, and a frame of scrolling should
// take under 4 ms.
#include "Page.h"
#include "alliances/AllianceEvents.h"
#include "alliances/members/UIAllianceMembers.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

std::vector<AllianceMember> MakeMembers() {
    std::vector<AllianceMember> members(150);
    for (std::size_t i = 0; i < members.size(); ++i) {
        AllianceMember &member = members[i];
        member.UserId = static_cast<int>(i + 1);
        member.Name = QString("Member %1").arg(i);
        member.AllianceId = 7;
        member.AllianceAcronym = "OAK";
        member.Value = static_cast<std::int64_t>(i * 7919 % 100000);
        member.Rank = static_cast<std::uint32_t>(i ? 1 + i % 4 : 5);
        member.LastSeen = static_cast<int>(i % 9);
        member.IsOnline = i % 3 == 0;
    }
    return members;
}

UIAllianceMembers *ShowMembers(Page &page) {
    static const std::vector<AllianceMember> all = MakeMembers();
    UIModalAllianceMembers::Open(AllianceWindowType::Members, 0);
    page.time.Advance(0.2);
    auto *members = Component::FindFirst<UIAllianceMembers>();
    if (!members) qFatal("The list did not open");
    GameManager::UpdateAllianceMembers(all);
    if (members->_scroller->RowCount() < 150) qFatal("The list lacks members");
    members->_scroller->ensurePolished();
    return members;
}

void OpenMembers(benchmark::State &state) {
    Page page;
    for (auto _ : state) ShowMembers(page);
}

void Scroll(benchmark::State &state) {
    Page page;
    Flick(state, *ShowMembers(page)->_scroller);
}

} // namespace

BENCHMARK(OpenMembers)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->Unit(benchmark::kMillisecond);

int main(int count, char **words) {
    return RunBenchmarks(count, words, [] {
        Game::m_User = std::make_unique<::User>(
            ParseJson(R"({"id":1,"name":"Ana","side":1,"allianceId":7,"allianceRank":5})").get());
    });
}
