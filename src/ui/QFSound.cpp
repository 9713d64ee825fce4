#include "ui/QFSound.h"

#include <algorithm>
#include <utility>

#include "app/AtLogout.h"
#include "app/ContentsManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneSingleton.h"
#include "ui/ScreenPart.h"

namespace gh {

bool QFSound::BGM_ON = true, QFSound::SE_ON = true;

namespace {

const ResetAtRunEnd resetQFSound(QFSound::BGM_ON, QFSound::SE_ON);
const AtLogout registered(QFSound::StopBGM);

constexpr size_t kEffectSources = 12;
constexpr std::string_view kMusic = "Audios/BGM/", kEffects = "Audios/SE/", kSkillEffects = "Audios/Skill_SE/";

// The click of a tap that nothing else has made heard yet.
struct TapClick {
    bool isDue = false;
};

std::shared_ptr<AudioClip> LoadClip(std::string_view bundle, std::string_view name) {
    if (name == "Silence") return std::make_shared<AudioClip>();
    auto clip = ContentsManager::LoadExcepted<AudioClip>(
        bundle, AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::WAV), true);
    if (!clip) Missing::Note(bundle, name);
    return clip;
}

// The buttons of a paused game still click.
float PitchOfGameSpeed() {
    return Time::TimeScale() > 0 ? Time::TimeScale() : 1;
}

void Play(AudioSource& source, std::shared_ptr<AudioClip> clip, bool loop, float volume, float pitch) {
    source.clip = std::move(clip);
    source.loop = loop;
    source.volume = volume;
    source.pitch = pitch;
    source.Play();
}

bool Plays(const AudioSource& source, std::string_view name) {
    return source.IsPlaying() && source.clip && source.clip->name == name;
}

}  // namespace

QFSound& QFSound::Player() {
    if (QFSound* player = SceneSingleton<QFSound>()) return *player;
    GameObject& object = GameObject::Create("QFSound");
    object.DontDestroyOnLoad();
    return object.AddComponent<QFSound>();
}

void QFSound::Awake() {
    music_ = Object().AddComponent<AudioSource>();
    for (size_t i = 0; i < kEffectSources; ++i) effects_.emplace_back(Object().AddComponent<AudioSource>());
}

// --- Music

void QFSound::PlayBGM(std::string_view track, bool loop, float volume) {
    QFSound& player = Player();
    player.delayedMusic_.Stop();
    player.music_->mute = !BGM_ON;
    if (Plays(*player.music_, track)) return;
    StopBGM();
    Play(*player.music_, LoadClip(kMusic, track), loop, volume, player.music_->pitch);
}

void QFSound::PlayBGM(std::string_view track, float delay, bool loop, float volume) {
    QFSound& player = Player();
    if (delay <= 0 || Plays(*player.music_, track)) return PlayBGM(track, loop, volume);
    StopBGM();
    player.delayedMusic_ = player.StartRoutine([track = std::string(track), delay, loop, volume]() -> Routine {
        co_await RealSeconds(delay);
        PlayBGM(track, loop, volume);
    });
}

void QFSound::StopBGM() {
    QFSound& player = Player();
    player.delayedMusic_.Stop();
    player.music_->Stop();
    player.musicSuspended_ = false;
}

void QFSound::SetBGMPitch(float pitch) {
    Player().music_->pitch = pitch;
}

void QFSound::SuspendBGM() {
    QFSound& player = Player();
    player.musicSuspended_ |= player.music_->IsPlaying();
    player.music_->Stop();
}

void QFSound::ResumeBGM() {
    QFSound& player = Player();
    if (std::exchange(player.musicSuspended_, false)) player.music_->Play();
}

// --- Effects

// A silent source, or else the one that has played longest.
AudioSource& QFSound::TakeEffectSource() {
    auto taken = std::ranges::find_if(effects_, [](const AudioSource* source) { return !source->IsPlaying(); });
    if (taken == effects_.end()) taken = effects_.begin();
    std::rotate(taken, taken + 1, effects_.end());
    effects_.back()->Stop();
    return *effects_.back();
}

void QFSound::PlaySE(std::string_view name, bool loop, float volume) {
    PlaySE_AC_Given(name, loop, &Player().TakeEffectSource(), volume);
}

void QFSound::PlaySE(std::shared_ptr<AudioClip> clip, float volume, float pitch) {
    if (!SE_ON || !clip) return;
    PerRun<TapClick>().isDue = false;
    Play(Player().TakeEffectSource(), std::move(clip), false, volume, pitch);
}

void QFSound::PlaySE(AudioSource* source, std::shared_ptr<AudioClip> clip, float volume, float pitch) {
    if (!SE_ON || !source || !clip) return;
    PerRun<TapClick>().isDue = false;
    source->pitch = pitch;
    source->PlayOneShot(clip, volume);
}

void QFSound::PlaySE_AC_Given(std::string_view name, bool loop, AudioSource* source, float volume) {
    if (!source) return;
    source->Stop();
    if (!SE_ON) return;
    PerRun<TapClick>().isDue = false;
    Play(*source, LoadClip(kEffects, name), loop, volume, PitchOfGameSpeed());
}

void QFSound::PlaySkillSE(AudioSource* source, std::string_view name, float volume) {
    if (SE_ON && source) PlaySE(source, LoadClip(kSkillEffects, name), volume, PitchOfGameSpeed());
}

void QFSound::StopSE() {
    for (AudioSource* source : Player().effects_) source->Stop();
}

void QFSound::StopSEByName(std::string_view name) {
    for (AudioSource* source : Player().effects_) {
        if (Plays(*source, name)) source->Stop();
    }
}

void QFSound::StopSEByNameOnce(std::string_view name) {
    const auto& sources = Player().effects_;
    const auto first = std::ranges::find_if(sources, [&](const AudioSource* source) { return Plays(*source, name); });
    if (first != sources.end()) (*first)->Stop();
}

// Some lists do what a tap asks for later in its frame.
void QFSound::LetTapsBeHeard() {
    UIManager::Instance().hearTap = [] { PerRun<TapClick>().isDue = true; };
    AddFrameHook(FramePhase::End, [] {
        if (PerRun<TapClick>().isDue) QFSound::PlaySE(ScreenPart::kClick);
        PerRun<TapClick>().isDue = false;
    });
}

}  // namespace gh
