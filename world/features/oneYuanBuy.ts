import { isFree, type OneYuanPack, OneYuanState } from '#features/oneYuanBuy/OneYuanRules';
import { oneYuanBuyConfigRef, oneYuanBuyRef } from '#features/oneYuanBuy/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, rowsOf } from '../kit/activities';
import { goodsOf, grant, joined } from '../kit/goods';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';

const sale = activity(CmdEnumActivityType.OneYuanBuyActivity, () => ({ taken: [] as number[] }));

const packs = rowsOf('oneYuan', oneYuanBuyRef);
const paid = packs.filter((pack) => !isFree(pack));
const [whole] = rowsOf('oneYuan', oneYuanBuyConfigRef);

/** What is paid for is hers, also when it was sold or has ended meanwhile. */
function deliver(player: Player, bought: readonly OneYuanPack[], bonus = ''): void {
  const [run] = sale.runs(player);
  const refId = bought.map((pack) => pack.refId);
  run?.state.taken.push(...refId);
  const reward = grant(player, joined([...bought.flatMap((pack) => goodsOf(pack.reward)), ...goodsOf(bonus)]));
  player.tell(CmdCode.DynamicOneYuanBuyRewardBc, { activityId: run?.activityId ?? '', refId, reward });
}

export const handlers: Handlers = {
  [CmdCode.DynamicOneYuanBuyInfoList]: sale.always((_, __, { activityId, state }) => ({
    activityId,
    oneYuanBuyInfos: packs.map(({ refId }) => ({
      refId,
      status: state.taken.includes(refId) ? OneYuanState.taken : OneYuanState.open,
    })),
  })),
  [CmdCode.DynamicOneYuanBuyReward]: sale.play((player, { refId }, { activityId, state: { taken } }) => {
    const pack = packs.find((one) => one.refId === refId);
    if (!pack || !isFree(pack) || taken.includes(refId)) throw new Refusal('这份礼包已经领过了');
    taken.push(refId);
    return { activityId, refId, reward: grant(player, goodsOf(pack.reward)) };
  }),
};

export function start(): void {
  const isOpen = (player: Player, wanted: readonly OneYuanPack[]): boolean =>
    sale.runs(player).some(({ state: { taken } }) => wanted.every(({ refId }) => !taken.includes(refId)));
  const named = (param: string) => paid.filter(({ refId }) => `${refId}` === param);
  sells(CmdPayType.DynamicOneYuanBuy, {
    check: (player, { param, productId }) => named(param)[0]?.productId === productId && isOpen(player, named(param)),
    deliver: (player, { param }) => deliver(player, named(param)),
  });
  sells(CmdPayType.DynamicOneYuanAllBuy, {
    check: (player, { productId }) => whole?.productId === productId && isOpen(player, paid),
    deliver: (player) => deliver(player, paid, whole?.reward),
  });
}
