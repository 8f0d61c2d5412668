import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE as id } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { kitHooks } from '../hooks';

const restored = (itemId: number): number => kitHooks.restoreLimit(itemId);

/** Functions that return the maximum amount of an item, by item id. Only for items that are restored over time. */
const LIMITS: Readonly<Record<number, (itemId: number) => number>> = {
  [id.HOUSE_CONTRACT]: (itemId) => restored(itemId) + arenaExtra(),
  [id.ACQUISITION_PROPOSAL]: restored,
  [id.PHYSICAL]: restored,
  [id.SILK_ROAD_COIN2]: restored,
  [id.INJECTION_NUM]: (itemId) => restored(itemId) + investmentExtra(),
  [id.POSTCARD]: (itemId) => restored(itemId) + postcardExtra(),
  [id.AUDITION_NUM]: () => kitHooks.auditionLimit(),
};

/** Extra house contracts that a player can own once the arena is unlocked: each challenge there costs one. */
const arenaExtra = (): number =>
  gameHooks.functionClosed(eOpenRefId.arena) ? 0 : getConstantRefNumber('ARENA_CHALLENGE_COUNT_ADD');

/** Number by which the investor privilege raises the maximum of investment attempts, even after it has expired. */
function investmentExtra(): number {
  return kitHooks.privilegeEnd(1) === null ? 0 : getConstantRefNumber('INVESTMENT_COUNT_LIMIT_PRIVILEGE_ADD');
}

function postcardExtra(): number {
  const lasts = [2, 3, 4, 5].some((type) => (kitHooks.privilegeEnd(type) ?? 0) * Second > TimerUtils.serverTime);
  return lasts ? getConstantRefNumber('GLOBAL_TALENT_COUNT_LIMIT_PRIVILEGE_ADD') : 0;
}

/** Formats an owned amount: "3/5" for items with a maximum, "12.3万" for others. */
export function countText(item: ItemVO): string {
  const limit = LIMITS[item.itemRefId];
  const count = item.getBriefCount();
  return limit ? `${count}/${limit(item.itemRefId)}` : count;
}
