// The strengthening of the hero's genes. The player pays for an offer of three changes, up or down,
// and then keeps it or lets it go. Until he has answered it stands, and he sees it again.
#include "Classes/rules/Genes.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/GenTypeCfgMaster.h"
#include "Classes/CfgMaster/PlayerEnforceCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

vmsg::CSPlayerRespond& answer(Call& call) { return *call.reply().mutable_playerrespond(); }

// All three replies have these fields.
template <class Reply>
void showTotals(const Genes& genes, Reply& reply) {
  reply.set_totalatkadd(genes.atk());
  reply.set_totalhpadd(genes.hp());
  reply.set_totaldefadd(genes.def());
}

// A super change is a fixed amount from the row. The other kinds are drawn, and may turn out a
// loss.
int drawChange(const vo::PlayerEnforceCfg& row, uint32_t type) {
  if (type == vmsg::GENE_SUPER) return row.superadd();
  // Whatever is neither master nor advanced gets the regular limit. An unknown type does not come
  // this far, since buyOffer looks it up first.
  const int best = type == vmsg::GENE_MASTER     ? row.mastersinglemaxupmax()
                   : type == vmsg::GENE_ADVANCED ? row.advancedsignlemaxupmax()
                                                 : row.regularsinglemaxupmax();
  // The draw lies above its first argument, so that is one lower, and kWorstGeneChange itself can
  // still come up.
  return CVLib::CRandom::GetRandAbove(rules::kWorstGeneChange - 1, best);
}

// The offer holds the new totals and not the changes, so decide can keep it by copying it whole.
// The genes are changed one by one, so one may rise while another falls.
Genes drawOffer(const Genes& genes, const vo::PlayerEnforceCfg& row, uint32_t type) {
  const auto changed = [&](uint32_t total) {
    // Signed and wide, because a loss may be greater than the total: 3 with a change of -5 makes
    // -2, which the clamp turns into 0. Unsigned, it would wrap to a huge number and end at the
    // cap.
    const int64_t wished = int64_t{total} + drawChange(row, type);
    return static_cast<uint32_t>(std::clamp<int64_t>(wished, 0, rules::geneCap(row)));
  };
  Genes offer;
  offer.set_atk(changed(genes.atk()));
  offer.set_hp(changed(genes.hp()));
  offer.set_def(changed(genes.def()));
  return offer;
}

void showOffer(const Role& role, Message& message) {
  const Genes& genes = role.genes();
  const Genes& offer = role.gene_offer();
  auto& reply = *message.mutable_playerrespond()->mutable_playerenforce_rsp();
  // The totals are unsigned, so they are cast before the subtraction: from 10 to 7 is -3. The
  // offer is already clamped, so a gene that stays at the cap shows 0.
  reply.set_atkadd(static_cast<int>(offer.atk()) - static_cast<int>(genes.atk()));
  reply.set_hpadd(static_cast<int>(offer.hp()) - static_cast<int>(genes.hp()));
  reply.set_defadd(static_cast<int>(offer.def()) - static_cast<int>(genes.def()));
  // These are the totals without the offer, which counts only when decide has kept it.
  showTotals(genes, reply);
}

// Where an offer has no answer yet, the game was closed over it.
void queryGenes(Call& call) {
  const Role& role = call.role();
  showTotals(role.genes(), *answer(call).mutable_playerenforcequery_rsp());
  if (role.has_gene_offer()) showOffer(role, call.notice(vmsg::CMD_PLAYER_QUERY_GENE_STRENGTHEN));
}

void buyOffer(Role& role, uint32_t type) {
  const auto& kind = known(the<CGenTypeCfgMaster>().GetCfgByType(type));
  const auto& row = known(the<CPlayerEnforceCfgMaster>().GetCfgByLev(role.player().level()));
  const Genes& genes = role.genes();
  require(role.player().viplv() >= kind.limitviplv(), Reason::NOT_OPEN);
  // The lowest gene decides. With a cap of 100, genes of 100, 100 and 99 may still be
  // strengthened; the offer is refused only when all three are at the cap.
  require(std::min({genes.atk(), genes.hp(), genes.def()}) < rules::geneCap(row), Reason::LEVEL);
  // The price is taken before anything is drawn, so who cannot pay gets no offer.
  take(role, Thing{rules::geneCurrency(type), 0, rules::genePrice(row, type)});
  *role.mutable_gene_offer() = drawOffer(genes, row, type);
}

// While an offer stands, the type asked for is ignored and nothing is paid, so a repeated request
// shows the same three changes.
void strengthen(Call& call) {
  Role& role = call.role();
  if (!role.has_gene_offer())
    buyOffer(role, call.request.playerrequest().playerenforce_rqst().enforcetype());
  showOffer(role, call.reply());
}

void decide(Call& call) {
  const bool isKept = call.request.playerrequest().playerenforceconfirm_rqst().isaccept() == 1;
  Role& role = call.role();
  // Without an offer the genes stay as they are, and the answer still carries their totals. A
  // confirmation that comes twice therefore changes nothing the second time.
  if (isKept && role.has_gene_offer()) *role.mutable_genes() = role.gene_offer();
  // Cleared after a refusal too, or strengthen would go on showing the old offer and never sell a
  // new one.
  role.clear_gene_offer();
  showTotals(role.genes(), *answer(call).mutable_playerenforceconfirm_rsp());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_GENE_STRENGTHEN, queryGenes},
    {vmsg::CMD_PLAYER_GENE_STRENGTHEN, strengthen},
    {vmsg::CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, decide},
};

}  // namespace

Feature genesFeature() { return {.commands = kCommands}; }

}  // namespace server
