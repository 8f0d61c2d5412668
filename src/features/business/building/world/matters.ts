import { playerLevelRef } from '#data/ref/tables/tables';
import { errandChance } from '#features/partners/talent/TalentRules';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eBUILDING_RANDOM_EVENT_TYP as kinds } from '#framework/enums/buildings';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import { HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, type Goods, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { partnerAttributeOf, powerOf, talentOf, talentsOf } from '#world/kit/partners';
import { recordAction } from '#world/kit/recordAction';
import { type RefillingCount, refill } from '#world/kit/refill';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { findEventReward } from '../BuildingRules';
import { buildingRandomEventRef, buildingRandomEventRewardRef } from '../tables';

const FIRST = 5;
/** Time after registration during which random events arrive more often. */
const FIRST_HOURS = 3 * HOUR;
const [EVERY, EVERY_AT_FIRST] = [15 * MINUTE, 2 * MINUTE];
/** Milliseconds by which a client may request the next event too early, since it counts only whole seconds. */
const EARLY = 2000;
/**
 * Distance in the table between one event and the next, since adjacent rows are similar. Shares no divisor with the
 * number of rows, so that every row is used.
 */
const STEP = 5;

const rows = loadRows(buildingRandomEventRef).filter(({ type }) => type !== kinds.marketing);
const rewards = loadRows(buildingRandomEventRewardRef);
const levels = loadRows(playerLevelRef);

type Row = (typeof rows)[number];

/** State of the owner events: random events for the player as shop owner, which are completed one after another. */
interface Matters extends RefillingCount {
  /** Number of completed events. Determines the next event. */
  done: number;
  /** Time in milliseconds when the next event arrives; 0 while the maximum number of events is waiting. */
  next: number;
  oneKey: boolean;
}

const matters = definePlayerState<Matters>('matters', ({ world }) => ({
  count: FIRST,
  since: world.clock.now(),
  done: 0,
  next: 0,
  oneKey: false,
}));

function refresh(player: Player): Matters {
  const own = matters(player);
  const before = own.next;
  const most = levels.get(player.record.level)?.count ?? 0;
  const now = player.world.clock.now();
  const isNew = now - player.record.registerTime < FIRST_HOURS;
  Object.assign(own, refill(most, isNew ? EVERY_AT_FIRST : EVERY)(own, now + EARLY));
  if (own.next !== before) {
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'nextFixedTime', type: 'int64', int64Value: own.next }] });
  }
  return own;
}

/** Random events that wait for the shop owner, as sent to the client: their number, and the next event. */
export function ownerEventsOf(player: Player) {
  if (!isFeatureOpen(player, eOpenRefId.boxEvent)) return { count: 0, oneKey: false };
  const { count, done, oneKey } = refresh(player);
  return { count, oneKey, ...(count > 0 && { next: { eventRefId: rowAt(done).id, expiredTime: -1 } }) };
}

const rowAt = (done: number): Row => rows[(STEP * done) % rows.length]!;

/** Adds random events that wait for the shop owner. The number can exceed the usual maximum. */
export function addOwnerEvents(player: Player, count: number): void {
  const own = refresh(player);
  Object.assign(own, { count: own.count + count });
  refresh(player);
}

/** Counts the current event as completed, which selects the next event. */
function finish(player: Player): void {
  const own = matters(player);
  Object.assign(own, { count: own.count - 1, done: own.done + 1 });
  recordAction(player, 'event');
}

/** Chance in percent that a partner succeeds in a random event to which the player sends this partner. */
export function partnerSuccessChance(player: Player, { configType }: Pick<Row, 'configType'>, talent: number): number {
  const value =
    configType === eAttributeType.power ? powerOf(player, talent) : partnerAttributeOf(player, talent, configType);
  return errandChance(configType, value, levels.get(player.record.level)?.configValue);
}

/**
 * Decides the success and rewards of an owner event, and deducts its cost. `choice` is the chosen option (1 or 2), or
 * the id of the partner sent on an errand.
 */
function outcome(player: Player, row: Row, choice: number): { readonly success: boolean; readonly goods: Goods[] } {
  const reward = findEventReward(rewards, row.id, player.record.level);
  if (!reward) throw new Refusal('这桩事已经办完了');
  let success = true;
  if (row.type === kinds.talent) {
    if (!talentOf(player, choice)) throw new Refusal('这位伙伴还没有入伙');
    success = 100 * Math.random() < partnerSuccessChance(player, row, choice);
  } else if (row.type === kinds.choice) {
    if (choice !== 1 && choice !== 2) throw new Refusal('请先拿个主意');
    deduct(player, resolveGoods(choice === 1 ? row.cost1 : row.cost2));
  }
  const isSecond = !success || (row.type === kinds.choice && choice === 2);
  return { success, goods: resolveGoods(isSecond ? reward.reward2 : reward.reward1) };
}

/**
 * Completes the shop owner's current event and grants its reward. `chooseRefId` is the chosen option or a partner's id.
 */
export function settle(player: Player, eventRefId: number, chooseRefId: number) {
  const { next } = ownerEventsOf(player);
  if (next?.eventRefId !== eventRefId) throw new Refusal('这桩事已经办完了');
  const { success, goods } = outcome(player, rowAt(matters(player).done), chooseRefId);
  finish(player);
  const reward = grant(player, goods);
  const { count, next: nextEvent } = ownerEventsOf(player);
  return { buildingRefId: 0, eventRefId, chooseRefId, success, reward, count, ...(nextEvent && { nextEvent }) };
}

/** Automatic answer to a random event: the free option, or the best partner if the event needs a partner. */
function automaticChoice(player: Player, row: Row): number {
  if (row.type !== kinds.talent) return 2;
  const [best] = talentsOf(player)
    .map(({ talentRefId }) => ({ id: talentRefId!, chance: partnerSuccessChance(player, row, talentRefId!) }))
    .sort((a, b) => b.chance - a.chance);
  return best?.id ?? 0;
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingRandomEventSetOneKey]: (player, { oneKey }) => {
    requireFeatureOpen(player, eOpenRefId.leafEventAuto);
    matters(player).oneKey = oneKey;
    return {};
  },
  [CmdCode.BuildingRandomEventOneKey]: (player) => {
    requireFeatureOpen(player, eOpenRefId.leafEventAuto);
    const won: Goods[] = [];
    for (let { count } = ownerEventsOf(player); count > 0; count--) {
      const row = rowAt(matters(player).done);
      won.push(...outcome(player, row, automaticChoice(player, row)).goods);
      finish(player);
    }
    refresh(player);
    return { reward: grant(player, mergeGoods(won)) };
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.nextFixedTime = matters(player).next;
  });
}
