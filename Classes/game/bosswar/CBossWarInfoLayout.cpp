/*
 * Turns each damage notification into lines of text, the joins before the hits, and keeps them in
 * a queue that is bounded by weight rather than by number. Once the new lines are queued, the
 * whole text is built again from the queue and put into one label.
 */
#include "Classes/game/bosswar/CBossWarInfoLayout.h"

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/basic/table/Text.h"

namespace {

enum Texts { TEXT_JOINS = 2401, TEXT_HITS = 2402, TEXT_HITS_WITH = 2403 };
constexpr int kWeightOfJoin = 1;
constexpr int kWeightOfHit = 2;
constexpr int kMostWeight = 8;
constexpr size_t kDamageSpread = 10;

// The damage is shown a little higher, by chance, so that equal hits make different lines.
std::string lineOf(const vmsg::CSSingleAttendeeDamageEvent& hit) {
  const auto damage =
      static_cast<uint32_t>(hit.damage() + 1 + CVLib::CRandom::Index(kDamageSpread));
  // A skill without a row leaves the pointer null, and the hit is then worded like one without a
  // skill.
  const auto* const skill =
      hit.skillid() != 0 ? the<CSkillCfgMaster>().GetSkillCfgByID(hit.skillid()) : nullptr;
  return skill ? CVLib::formatText(TextStr(TEXT_HITS_WITH), hit.nick(), skill->name(), damage)
               : CVLib::formatText(TextStr(TEXT_HITS), hit.nick(), damage);
}

}  // namespace

void CBossWarInfoLayout::updateInfo(const vmsg::CSBossChallengeDamageNotification& news) {
  for (const vmsg::CSBossChallengeEnterEvent& entry : news.playerentry())
    addLine(CVLib::formatText(TextStr(TEXT_JOINS), entry.nick()), kWeightOfJoin);
  for (const vmsg::CSSingleAttendeeDamageEvent& hit : news.damages())
    addLine(lineOf(hit), kWeightOfHit);

  std::string text;
  for (const auto& [line, weight] : m_lines) text += line + "\n";
  m_text->setText(text);
}

// Drops the oldest lines until the new one fits. Four hits weigh 8; a join makes 9, so one hit
// goes and 7 remain. The weight must not exceed kMostWeight, or the loop would go on past an empty
// queue.
void CBossWarInfoLayout::addLine(std::string line, int weight) {
  int total = weight;
  for (const auto& kept : m_lines) total += kept.second;
  for (; total > kMostWeight; m_lines.pop_front()) total -= m_lines.front().second;
  m_lines.emplace_back(std::move(line), weight);
}
