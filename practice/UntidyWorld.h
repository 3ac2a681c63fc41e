// Unusual but possible data, as on real servers: names of the greatest length, amounts in billions, ten rewards instead
// of one, uneven steps, high levels, and a season.
#pragma once

namespace practice {

class Server;

void MakeUntidy(Server &server, int season); // before the login; events/EventTheme.h lists the seasons

} // namespace practice
