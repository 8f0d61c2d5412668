import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { findEventReward } from '../BuildingRules';
import { buildingRandomEventRef, buildingRandomEventRewardRef } from '../tables';
import { openShopIds } from './buildings';
import { ownerEventsOf, settle } from './matters';

/** Visitors with special offers: event type, time until the first and the next, length of stay, maximum at a time. */
const BARGAIN = 4;
const FIRST = 1.5 * MINUTE;
const NEXT = 3 * MINUTE;
const STAYS = 10 * MINUTE;
const MOST = 3;
/** Milliseconds by which a client may request the next visitor too early, since it counts only whole seconds. */
const EARLY = 2000;
/** Number of spots at each shop where a visitor can stand. */
const SPOTS = 2;

const bargains = loadRows(buildingRandomEventRef).filter(({ type }) => type === BARGAIN);
const rewards = loadRows(buildingRandomEventRewardRef);

interface Visit {
  readonly buildingRefId: number;
  readonly eventRefId: number;
  readonly index: number;
  readonly expiredTime: number;
}

interface Visits {
  here: Visit[];
  next: number;
  /** Number of visitors so far. Determines the shop and the offer of the next visitor. */
  count: number;
}

const visits = definePlayerState<Visits>('visits', ({ world }) => ({
  here: [],
  next: world.clock.now() + FIRST,
  count: 0,
}));

/** Removes visitors whose time is over, and adds the next visitor when the time has come. */
function refresh(player: Player): Visits {
  const own = visits(player);
  const now = player.world.clock.now();
  own.here = own.here.filter(({ expiredTime }) => expiredTime > now);
  if (now < own.next - EARLY) return own;
  const free = openShopIds(player).filter((shop) => !own.here.some(({ buildingRefId }) => buildingRefId === shop));
  const shop = free[own.count % free.length];
  const bargain = bargains[own.count % bargains.length];
  if (shop && bargain && own.here.length < MOST) {
    own.here.push({
      buildingRefId: shop,
      eventRefId: bargain.id,
      index: (own.count % SPOTS) + 1,
      expiredTime: now + STAYS,
    });
    own.count++;
  }
  own.next = now + NEXT;
  player.tell(CmdCode.PlayerBc, { attr: [{ key: 'nextRandomTime', type: 'int64', int64Value: own.next }] });
  return own;
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingRandomEventInfo]: (player) => {
    const { next, ...waiting } = ownerEventsOf(player);
    return { info: [...refresh(player).here, ...(next ? [next] : [])], ...waiting };
  },
  [CmdCode.BuildingRandomEventComplete]: (player, { buildingRefId, eventRefId, chooseRefId }) => {
    if (!buildingRefId) return settle(player, eventRefId, chooseRefId);
    const own = refresh(player);
    const visit = own.here.find((one) => one.buildingRefId === buildingRefId && one.eventRefId === eventRefId);
    const offer = findEventReward(rewards, eventRefId, player.record.level);
    if (!visit || !offer) throw new Refusal('来晚了一步，人已经走了');
    deduct(player, resolveGoods(offer.price));
    own.here = own.here.filter((one) => one !== visit);
    return { buildingRefId, eventRefId, success: true, reward: grant(player, resolveGoods(offer.reward1)), count: 0 };
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.nextRandomTime = visits(player).next;
  });
}
