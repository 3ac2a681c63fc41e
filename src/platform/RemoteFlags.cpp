#include "platform/RemoteFlags.h"
#include "platform/Build.h"
#include "platform/Files.h"

namespace {

class LocalFlags : public RemoteFlags {
    void SetDefaults(json::object defaults) override { values_ = std::move(defaults); }
    Routine<Fetched> Fetch() override {
        Fetched fetched;
        fetched.time = FrameLoop::UtcNow();
        co_return fetched;
    }
    Routine<> Activate() override {
        if (!isDevelopmentBuild) co_return;
        const JsonPtr settings = Files::ReadJson(":/assets/settings/services.json");
        for (const auto &flag : Node(settings)["RemoteFlags"].Members()) values_[flag.key()] = flag.value();
        co_return;
    }
    const json::object &Values() const override { return values_; }

    json::object values_;
};

std::unique_ptr<RemoteFlags> current;

} // namespace

RemoteFlags &RemoteFlags::Service() {
    if (!current) current = std::make_unique<LocalFlags>();
    return *current;
}

void RemoteFlags::SetService(std::unique_ptr<RemoteFlags> service) { current = std::move(service); }
