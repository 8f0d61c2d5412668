import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { FeastProxy } from './FeastProxy';
import { canAvenge, createFeastPack, FOOD, GIFT, hasRankReward, isBossPresent } from './FeastRules';

const { DOLLAR } = eCURRENCY_INITIAL_TYPE;

const isRunning = (): boolean => FeastProxy.re.getTime() > 0;

/** The boss who is present and not defeated yet; null if there is none. */
function presentBoss() {
  const { re } = FeastProxy;
  const row = re.getCurBossRefByTime();
  const boss = re.getBoss();
  const isThere = row && isBossPresent(row, TimerUtils.serverTime, TimerUtils.getNowZeroPoint());
  return isRunning() && isThere && boss?.refId === row.refId && boss.hp > 0 ? { row, boss } : null;
}

/** Whether the player can buy a food pack for gold (`DOLLAR`) now. False for packs that cost other items. */
export const canBuyFood = (row: ReturnType<FeastProxy['getShopRefs']>[number]): boolean => {
  const [price] = ItemUtils.design2itemList(createFeastPack(row).price);
  const isLeft = FeastProxy.re.getShopInfoCount(row.refId) < row.count;
  return isLeft && price?.itemRefId === DOLLAR && price.getBagCount() >= price.count;
};

/** Whether the player can claim the reward for finding a guest: the negotiation with this guest must be won. */
const hasFinderReward = (one: ReturnType<FeastProxy['getSelf']>[number]): boolean =>
  one.lastAttacker !== null && !one.reward && !FeastProxy.re.isTalkOpen(one);

const isReady = (goals: readonly { refId: number; count: number }[], now: number, taken: readonly number[]): boolean =>
  goals.some(({ count, refId }) => count <= now && !taken.includes(refId));

const hasFeastReward = (): boolean => {
  const { re } = FeastProxy;
  return isReady(re.getFeastRefs(), re.getLv(), re.getFeastRewards());
};

/** Whether the player can claim a rank reward. Only possible in the phase for rank rewards. */
const canClaim = (
  own: { readonly reward: boolean; readonly rank: number } | null,
  bands: Parameters<typeof hasRankReward>[1],
): boolean => FeastProxy.re.getRewardTime() > 0 && own !== null && !own.reward && hasRankReward(own.rank, bands);

/** Badges of the feast's tabs and buttons. Checked every second, because most depend on the time. */
export const RPFeastCtrl = badges({
  fnId: eOpenRefId.Feast,
  everySecond: true,
  lights: {
    'event.event': () => isRunning() && FeastProxy.re.getCount() >= (FeastProxy.re.getConfigRef()?.searchCountMax ?? 0),
    'event.shop.1': () => isRunning() && FeastProxy.re.getShopRefs(FOOD).some(canBuyFood),
    'event.shop.2': () =>
      isRunning() &&
      FeastProxy.re
        .getShopRefs(GIFT)
        .some(({ count, productId, refId }) => productId <= 0 && FeastProxy.re.getShopInfoCount(refId) < count),
    'event.info.self': () =>
      isRunning() && FeastProxy.re.getSelf().some((one) => !one.joinCount || hasFinderReward(one)),
    'event.info.guild': () =>
      isRunning() &&
      FeastProxy.re.getAidCount() > 0 &&
      FeastProxy.re.getGuilds().some((one) => !one.joinCount && FeastProxy.re.isTalkOpen(one)),
    'event.infoReward': () => {
      const { re } = FeastProxy;
      return isReady(re.getNegotiaveCountRefs(), re.getTotalNegotiaveCount(), re.getNegotiaveRewards());
    },
    'event.rankReward.self': () => canClaim(FeastProxy.re.getSelfRanks(), FeastProxy.re.getFeastReward()),
    'event.rankReward.guild': () => canClaim(FeastProxy.re.getGuildRanks(), FeastProxy.re.getFeastGuildReward()),
    'boss.revenge': () =>
      presentBoss() !== null && FeastProxy.re.getBossLogs().some((log) => canAvenge(log, GlobalData.player.playerId)),
    'boss.battle': () => {
      const { boss, row } = presentBoss() ?? {};
      return !!boss && longToNumber(boss.lastAtkTime) + row!.atkCD * Second <= TimerUtils.serverTime;
    },
    'item.feastReward': hasFeastReward,
    item: () =>
      hasFeastReward() ||
      (isRunning() && FeastProxy.re.getItemRefs().some(({ itemRefId }) => ItemUtils.getResItemNum(itemRefId) > 0)),
  },
});
