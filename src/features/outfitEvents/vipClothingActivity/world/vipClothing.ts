import type { RowOf } from '#data/ref/table';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { rowsIn } from '#world/kit/activity/files';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { roundTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { createBuyHandler } from '#world/kit/createBuyHandler';
import type { Player } from '#world/Player';
import {
  vipClothingActivityGiftRef,
  vipClothingActivityRewardRef,
  vipClothingActivitySuitRef,
  vipClothingActivityTaskRef,
} from '../tables';
import {
  parseVipDiscount,
  toVipClothingPiece,
  toVipClothingSuit,
  VIP_CLOTHING_TOKEN,
  withCurrentPrice,
} from '../VipClothingRules';

/** Returns the id of the event's token once the player has exchanged all pieces and needs no more tokens. */
function useless(round: Round): number | undefined {
  const { pieces, rows, suits } = event.whole(round);
  const isHers = ({ count, refId, suitId }: RowOf<typeof vipClothingActivityRewardRef>): boolean =>
    (pieces[refId] ?? 0) >= count || suitId in suits;
  return rows(vipClothingActivityRewardRef).every(isHers) ? VIP_CLOTHING_TOKEN : undefined;
}

const event = activity(
  CmdEnumActivityType.vipClothingActivity,
  {
    tasks: tasks({
      rows: (rows) => rows(vipClothingActivityTaskRef).map(roundTask),
      useless,
      tell: ({ player }, taskInfo) => player.tell(CmdCode.VipClothingActivityTaskBc, { taskInfo }),
    }),
    gifts: packs({
      rows: (rows) => rows(vipClothingActivityGiftRef).map(normalizeGift),
      untilClosed: true,
      useless,
      payType: CmdPayType.vipClothingActivityType,
      tell: (player, { refId, count, reward }) =>
        player.tell(CmdCode.VipClothingActivityBuyBc, { giftInfo: { refId, count }, reward }),
    }),
    pieces: (player, { file }) => ownedPackCounts(player, rowsIn(file, vipClothingActivityRewardRef)),
    suits: (): Record<number, number> => ({}),
  },
  { badge: CmdRedPointType.DyVipClothingActivity },
);
type Event = RoundOf<typeof event>;

interface Goods {
  readonly refId: number;
  readonly reward: string;
  readonly price: string;
  readonly most: number;
}

const discountOf = ({ file }: Event) => parseVipDiscount(file.info.buttonIcon2 ?? '');

/**
 * Exchanges tokens for goods, and counts the purchase in `bought`. First add the current price to the goods with
 * `withCurrentPrice`.
 */
function exchange(player: Player, bought: Record<number, number>, goods: Goods | undefined, count: number) {
  if (!goods) throw new Refusal('没有这件衣裳');
  const { most: amount, price, refId: id, reward: item } = goods;
  return createBuyHandler([{ id, item, price, amount }])(player, bought, id, count);
}

export const requestHandlers: Handlers = {
  [CmdCode.VipClothingActivityInfo]: event.always((_, __, { activityId, gifts, pieces, suits, tasks: own }) => ({
    activityId,
    exchangeSuitRefId: Object.keys(suits).map(Number),
    taskInfo: own.list(),
    rewardInfo: countList(pieces, 'count'),
    giftInfo: countList(gifts.bought, 'count'),
  })),
  [CmdCode.VipClothingActivityExchange]: event.always((player, { refId, count }, run) => {
    const row = run.rows(vipClothingActivityRewardRef).find((one) => one.refId === refId);
    const piece =
      row && withCurrentPrice(toVipClothingPiece(row, discountOf(run)), player.record.vipLevel, discountOf(run));
    const reward = exchange(player, run.pieces, piece, count);
    return { reward, rewardInfo: { refId, count: run.pieces[refId]! } };
  }),
  [CmdCode.VipClothingExchangeSuit]: event.always((player, { suitId }, run) => {
    const row = run.rows(vipClothingActivitySuitRef).find(({ suitRefId }) => suitRefId === suitId);
    const suit = row && withCurrentPrice(toVipClothingSuit(row), player.record.vipLevel, discountOf(run));
    const reward = exchange(player, run.suits, suit, 1);
    return { reward, exchangeSuitRefId: Object.keys(run.suits).map(Number) };
  }),
  [CmdCode.VipClothingActivityBuy]: event.always((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    giftInfo: { refId, count: gifts.countOf(refId) },
  })),
  [CmdCode.VipClothingActivityTakeTaskReward]: event.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    taskInfo: own.tasks.infoOf(refId),
  })),
};
