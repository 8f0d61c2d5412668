import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdGuildConstructVO } from '#protocol/net';
import { GuildProxy } from './GuildProxy';
import {
  GuildConstructionBoxRefMgr,
  type GuildConstructionRef,
  GuildConstructionRefMgr,
  GuildLevelRefMgr,
} from './GuildRefs';

const WHOLE = 10_000;

/** Option in the dialog for guild construction: its price, its reward, and the remaining uses today (`left`). */
export interface ConstructionOption {
  readonly row: GuildConstructionRef;
  readonly left: number;
  /** Server time at which the cooldown of this construction option ends; 0 if there is no cooldown. */
  readonly next: number;
  /** Null if the construction is free, either for all players or because of a monthly card. */
  readonly price: ItemVO | null;
  readonly reward: ItemVO;
}

function createOption({ refId, dailyCount, nextConstructTime }: CmdGuildConstructVO): ConstructionOption | null {
  const row = GuildConstructionRefMgr.it.getGuildConstructionRefById(refId);
  const [reward] = ItemUtils.design2itemList(row?.reward);
  if (!row || !reward) return null;
  const [cost] = ItemUtils.design2itemList(row.cost);
  const isFree = !cost?.count || ActivityProxy.re.isMonthCardEnable(refId);
  const next = longToNumber(nextConstructTime);
  return {
    row,
    left: row.count - dailyCount,
    next: next > TimerUtils.serverTime ? next : 0,
    price: isFree ? null : cost,
    // Round the bonus to ten-thousandths, to avoid floating-point results such as 56.99999.
    reward: new ItemVO(
      reward.itemRefId,
      (reward.count * Math.round(WHOLE * GuildProxy.re.getAdditionOfBuild())) / WHOLE,
    ),
  };
}

export const constructionOptions = (): ConstructionOption[] =>
  GuildProxy.re.guildBuildInfoData.flatMap((state) => createOption(state) ?? []);

/** Number of members who constructed today, and its limit `most`. With `isFull`, the player can't construct today. */
export function buildersToday(): { readonly count: number; readonly most: number; readonly isFull: boolean } {
  const { guildInfoData: info, level } = GuildProxy.re;
  const most = GuildLevelRefMgr.it.getGuildLevelRefById(level)?.dailyGuildPeopleLimit ?? 0;
  const count = info?.constructPeopleNum ?? 0;
  // Members who have already constructed today can go on after the daily member limit is reached.
  return { count, most, isFull: !!info && count >= most && !info.isConstruct };
}

type BoxState = 'open' | 'ready' | 'done';

/** Today's reward boxes for guild construction. Each unlocks when construction has earned enough guild experience. */
export function constructionBoxes() {
  const { guildInfoData: info, guildBoxReceiveRefIds: opened } = GuildProxy.re;
  const exp = longToNumber(info?.dailyGuildExp);
  const boxes = GuildConstructionBoxRefMgr.it.getGuildConstructionBoxRefList().map((row) => {
    const state: BoxState = opened.includes(row.refId) ? 'done' : exp >= row.targetDailyGuildExp ? 'ready' : 'open';
    return { row, state };
  });
  return { exp, boxes };
}
