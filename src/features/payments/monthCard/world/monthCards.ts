import { unlockedFeatureIds } from '#features/payments/vip/VipRules';
import { unlockFeature } from '#features/town/funcOpen/world/levels';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdMonthlyCardInfo, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { grant, itemVO, MONEY, resolveGoods } from '#world/kit/goods';
import { isMonthCardActive, monthCardOf, monthCardRows } from '#world/kit/monthCards';
import { registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const PERMANENT = -1;

function statusOf(player: Player, refId: number): eReceiveStatus {
  if (!isMonthCardActive(player, refId)) return eReceiveStatus.notReceive;
  const isTaken =
    monthCardOf(player, refId).taken === player.world.clock.dayOf() || !monthCardRows.get(refId)!.dailyReward;
  return isTaken ? eReceiveStatus.isReceive : eReceiveStatus.canReceive;
}

function infoOf(player: Player, refId: number): MessageBody<CmdMonthlyCardInfo> {
  const { since, days, offers, offerDay, offersThatDay, saved } = monthCardOf(player, refId);
  const isOn = isMonthCardActive(player, refId);
  return {
    refId,
    status: statusOf(player, refId),
    effectTime: isOn ? since : 0,
    days: isOn ? days : 0,
    dailyPushCount: offerDay === player.world.clock.dayOf() ? offersThatDay : 0,
    pushCount: offers,
    canTakeCulReward: isOn && saved > 0,
    culReward: saved > 0 ? [itemVO({ id: MONEY, count: saved })] : [],
  };
}

/**
 * Adds days to a month card. The remaining days are kept when the player renews the card. 0 days make the card
 * permanent.
 */
function extendCard(player: Player, refId: number, days: number): void {
  const card = monthCardOf(player, refId);
  const wasOn = isMonthCardActive(player, refId);
  if (!wasOn) Object.assign(card, { since: player.world.clock.now(), days: 0, taken: 0 });
  card.days = days === 0 || card.days < 0 ? PERMANENT : card.days + days;
}

export const requestHandlers: Handlers = {
  [CmdCode.MonthlyCardInfo]: (player) => ({ infos: monthCardRows.map(({ refId }) => infoOf(player, refId)) }),
  [CmdCode.MonthlyCardDailyReward]: (player, { refId }) => {
    if (statusOf(player, refId) !== eReceiveStatus.canReceive) throw new Refusal('今天的礼物已经领过了');
    monthCardOf(player, refId).taken = player.world.clock.dayOf();
    return { reward: grant(player, resolveGoods(monthCardRows.get(refId)!.dailyReward)) };
  },
  [CmdCode.MonthlyCardMainlineCulReward]: (player, { refId }) => {
    if (!isMonthCardActive(player, refId) || monthCardOf(player, refId).saved === 0)
      throw new Refusal('还没有攒下什么');
    const card = monthCardOf(player, refId);
    const reward = grant(player, [{ id: MONEY, count: card.saved }]);
    card.saved = 0;
    return { reward };
  },
  [CmdCode.MonthlyCardPush]: (player, { refId }) => {
    if (!monthCardRows.get(refId)) throw new Refusal('没有这张卡');
    const card = monthCardOf(player, refId);
    const day = player.world.clock.dayOf();
    if (card.offerDay !== day) Object.assign(card, { offerDay: day, offersThatDay: 0 });
    return { dailyPushCount: ++card.offersThatDay, pushCount: ++card.offers };
  },
};

registerSeller(CmdPayType.MonthlyCard, {
  find: ({ param }) => monthCardRows.get(param),
  check(player, { param, productId }) {
    const row = monthCardRows.get(param);
    const isHersForEver = row?.days === 0 && isMonthCardActive(player, row.refId);
    return !!row && productId > 0 && [row.productId, row.productId2].includes(productId) && !isHersForEver;
  },
  deliver(player, { param, productId }) {
    const row = monthCardRows.get(param)!;
    const { refId, productId2, days, days2, mainReward, funcOpenRefIds } = row;
    extendCard(player, refId, productId === productId2 ? days2 : days);
    const reward = grant(player, resolveGoods(mainReward));
    player.tell(CmdCode.MonthlyCardBc, { info: infoOf(player, refId), reward });
    for (const fnId of unlockedFeatureIds({ funcOpenRefIds })) unlockFeature(player, fnId);
  },
});

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.expireMonthCard = monthCardRows
      .map(({ refId }) => refId)
      .filter((refId) => monthCardOf(player, refId).since > 0 && !isMonthCardActive(player, refId));
  });
}
