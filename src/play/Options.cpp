#include "play/Options.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "engine/base/Error.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "play/Walk.h"

namespace gh::Options {
namespace {

struct Option {
    std::string_view name;  // One that ends in a hyphen stands for a family of settings.
    std::string_view value;
    std::string_view meaning;
};

constexpr std::string_view kWalk = "walk";

constexpr Option kOptions[] = {
    {"help", "", "this text"},
    {"text", "", "play on the terminal although there is a display"},
    {"until", "title|village|result", "go there with nobody at the keyboard, agreeing to the terms, and end"},
    {kWalk, "'STEP; STEP'", "take these steps (after --until, if that is given) and end; a second one follows"},
    {"picture", "FILE", "at the end, write the screen as a PNG file"},
    {"sound", "FILE", "at the end, write what was to be heard as a WAV file"},
    {"date", "'DATE TIME'", "start at that moment of the server's day ('2026-12-27 23:58'); nobody goes back in time"},
    {"seed", "NUMBER", "the game's chance; the same seed and storage give the same battles"},
    {"data", "FOLDER", "the phone's storage; by default ~/.local/share/glimmerhold"},
    {"account", "NAME", "be the player who began as content/accounts/NAME.json: new, seasoned ..."},
    {"server", "ADDRESS", "a game server to use in place of the stand-in servers"},
    {"server-", "ADDRESS", "the address of one gateway alone"},
    {"reply-needs", "", "tell what each reply of a game server must hold; it may leave out anything else"},
    {"plain-speech", "NUMBER", "the stand-in game server leaves out by chance what says nothing"},
    {"certificate", "FILE", "a certificate to trust beside those of the system"},
    {"keys", "FILE", "the keys of the packet cipher and of the local files"},
    {"font", "FILE", "the font that the screen is drawn with"},
    {"bold-font", "FILE", "its bold companion"},
    {"sign-font", "FILE", "the colour font whose signs stand for pictures"},
    {"time-zone", "NAME", "the phone's time zone, such as Asia/Seoul"},
    {"coupon-server", "ADDRESS", "where coupons are sent"},
    {"review-page", "ADDRESS", "the game's page in the store"},
    {"shop-policy-page", "ADDRESS", "the page with the shop's terms"},
    {"summon-rate-pages", "ADDRESS", "the folder of the pages with the summon rates"},
    {"fan-page", "ADDRESS", "the page of the Korean fans"},
    {"social-page-", "ADDRESS", "the social pages global, korea, japan and china"},
    {"attribution-", "VALUE", "key and secret of the install attribution"},
    {"adtrack-", "VALUE", "app, key and the events tutorial, level3 and level10 of the ad tracking"},
};

bool IsFamily(const Option& option) {
    return option.name.ends_with('-');
}

const Option& OptionNamed(std::string_view name) {
    const auto* found = std::ranges::find_if(kOptions, [name](const Option& option) {
        return IsFamily(option) ? name.starts_with(option.name) : name == option.name;
    });
    if (found == std::end(kOptions)) throw ArgumentError(Format("There is no option --{0}.", name));
    return *found;
}

}  // namespace

void Read(int argc, const char* const* argv) {
    std::set<std::string_view> given;
    std::string walk;
    for (int i = 1; i < argc; ++i) {
        const std::string_view word = argv[i];
        if (!word.starts_with("--")) continue;
        const size_t equals = word.find('=');
        const std::string_view name = word.substr(2, equals - 2);
        const Option& option = OptionNamed(name);
        const bool hasValue = equals != word.npos || (i + 1 < argc && !std::string_view(argv[i + 1]).starts_with("--"));
        if (hasValue == option.value.empty()) {
            throw ArgumentError(
                Format(hasValue ? "{0} takes no value." : "{0} needs a value: {1}.", word, option.value));
        }
        if (name == kWalk) {
            walk.append(equals != word.npos ? word.substr(equals + 1) : argv[i + 1]).append(";");
        } else if (!given.insert(name).second) {
            throw ArgumentError(Format("--{0} is given twice.", name));
        }
    }
    const auto rest = Settings::ReadCommandLine(argc, argv);
    if (!walk.empty()) Settings::Set(kWalk, walk);
    if (!rest.empty()) throw ArgumentError(Format("\"{0}\" is no option.", rest.front()));
}

std::string Help() {
    std::string help = "Starts Glimmerhold: in a window where there is a display, otherwise on the terminal.\n\n";
    for (const Option& option : kOptions) {
        const std::string form = Format("--{0}{1} {2}", option.name, IsFamily(option) ? "NAME" : "", option.value);
        help += Format("  {0,-30}{1}\n", form, option.meaning);
    }
    return help + "\nAn option can also be set in the environment: --time-zone as GLIMMERHOLD_TIME_ZONE.\n\n" +
           "The steps of a walk, and what is typed on the terminal:\n" + Walk::Help();
}

}  // namespace gh::Options
