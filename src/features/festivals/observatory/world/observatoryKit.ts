import { normalizeOffer } from '#features/activities/activity/RowRules';
import { ShopItemBuyType } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdTaskType } from '#protocol/net';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { type Goals, goals } from '#world/kit/activity/goals';
import { packs } from '#world/kit/activity/packs';
import { tasks } from '#world/kit/activity/tasks';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { priceInDiamonds } from '#world/kit/sellers';
import { observatoryConfigRef, observatoryEasyPassRef, observatoryShopRef, observatoryTaskRef } from '../tables';

const { dailyType } = CmdTaskType;
/** Id of the paid pass among the packs that the observatory sells. */
const PASS_ID = 0;

export const observatoryConfig = (rows: RowReader) => rows(observatoryConfigRef)[0]!;
const starsOf = ({ round }: Goals<number>): number => ownedCount(round.player, observatoryConfig(round.rows).itemRefId);

/**
 * Returns a function that reads the levels of the pass: free levels or, with `isPaid`, those that need the paid pass.
 */
const passLevels = (isPaid: boolean) => (rows: RowReader) =>
  rows(observatoryEasyPassRef)
    .filter(({ active }) => active > 0 === isPaid)
    .map(({ level: refId, needExp: goal, reward }) => ({ refId, goal, reward }));

export const observatory = activity(CmdEnumActivityType.observatory, {
  signs: () => ({ days: 0, last: 0 }),
  tasks: tasks({
    rows: (rows) =>
      rows(observatoryTaskRef).map(({ id, type: what, count: target, reward }) => ({
        id,
        type: dailyType,
        what,
        goal: target,
        rewards: resolveGoods(reward),
      })),
    renews: { [dailyType]: 'day' },
    tell: ({ activityId, player }, moved) => player.tell(CmdCode.ObservatoryTaskBc, { activityId, tasks: moved }),
  }),
  free: goals({ rows: passLevels(false), now: starsOf }),
  paid: goals({
    rows: passLevels(true),
    now: (own): number => (hasPaidPass(observatory.whole(own.round)) ? starsOf(own) : 0),
  }),
  shop: packs({
    rows: (rows) => [
      ...rows(observatoryShopRef).map(normalizeOffer),
      { refId: PASS_ID, reward: '', price: '', productId: observatoryConfig(rows).productId, most: 1, resetType: 0 },
    ],
    renews: ({ resetType }) => (resetType === 1 ? ShopItemBuyType.DAILY : ShopItemBuyType.LIFE_LONG),
    payType: CmdPayType.observatoryType,
    tell(player, { activityId, refId, productId, count, reward: rewards }) {
      if (refId !== PASS_ID) player.tell(CmdCode.ObservatoryShopChargeBc, { activityId, refId, count, rewards });
      else if (activityId && count === 1) player.tell(CmdCode.ObservatoryEasyPassActiveBc, { activityId });
      // Refund in diamonds if the activity closed before the payment arrived, or the player already had the pass.
      else grant(player, priceInDiamonds(productId));
    },
  }),
  stages: () => ({
    day: 0,
    /** Number of free attempts at contests that the player has used today. */
    tried: 0,
    heard: [] as number[],
    /** Highest number of stars that the player has won, by stage id. `scores`: highest scores, by stage id. */
    stars: {} as Record<number, number>,
    scores: {} as Record<number, number>,
  }),
  astrology: () => ({ day: 0, asked: 0, bought: 0, addition: 0 }),
  feast: () => ({ isHeld: false, gifts: 0 }),
});

export type Observatory = RoundOf<typeof observatory>;
export const hasPaidPass = ({ shop }: Pick<Observatory, 'shop'>): boolean => shop.countOf(PASS_ID) > 0;
