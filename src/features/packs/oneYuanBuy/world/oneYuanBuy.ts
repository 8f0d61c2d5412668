import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { packs } from '#world/kit/activity/packs';
import { grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { OneYuanState } from '../OneYuanRules';
import { oneYuanBuyConfigRef, oneYuanBuyRef } from '../tables';

const { OneYuanBuyActivity } = CmdEnumActivityType;

const sale = activity(OneYuanBuyActivity, {
  packs: packs({
    rows: (rows) => rows(oneYuanBuyRef).map((row) => ({ ...row, most: 1 })),
    payType: CmdPayType.DynamicOneYuanBuy,
    tell: (player, { activityId, refId, reward }) =>
      player.tell(CmdCode.DynamicOneYuanBuyRewardBc, { activityId, refId: [refId], reward }),
  }),
});

export const requestHandlers: Handlers = {
  [CmdCode.DynamicOneYuanBuyInfoList]: sale.always((_, __, { activityId, packs: { rows, countOf } }) => ({
    activityId,
    oneYuanBuyInfos: rows.map(({ refId }) => ({
      refId,
      status: countOf(refId) > 0 ? OneYuanState.taken : OneYuanState.open,
    })),
  })),
  [CmdCode.DynamicOneYuanBuyReward]: sale.play((_, { refId }, { activityId, packs: own }) => ({
    activityId,
    refId,
    reward: own.buy(refId),
  })),
};

const findBundle = (rows: RowReader, product: number) =>
  rows(oneYuanBuyConfigRef).find(({ productId }) => productId === product);

/** Sells all paid packs at once, with a bonus. */
registerSeller(CmdPayType.DynamicOneYuanAllBuy, {
  find: ({ productId }) => sale.season((rows) => !!findBundle(rows, productId)),
  check: (player, { productId }) =>
    sale
      .runs(player)
      .some(
        ({ rows, packs: own }) =>
          rows(oneYuanBuyConfigRef)[0]?.productId === productId &&
          own.rows.every((pack) => !pack.productId || own.isForSale(pack)),
      ),
  deliver(player, { productId }) {
    const [run] = sale.runs(player);
    const season = sale.season((rows) => !!findBundle(rows, productId), player)!;
    const paid = season(oneYuanBuyRef).filter((pack) => pack.productId > 0);
    for (const pack of paid) run?.packs.mark(pack.refId);
    player.tell(CmdCode.DynamicOneYuanBuyRewardBc, {
      activityId: run?.activityId ?? '',
      refId: paid.map(({ refId }) => refId),
      reward: grant(
        player,
        mergeGoods([...paid, findBundle(season, productId)!].flatMap(({ reward }) => resolveGoods(reward))),
      ),
    });
  },
});
