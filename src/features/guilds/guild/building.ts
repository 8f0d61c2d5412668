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

/** A way to construct for the guild, and its availability today. */
export interface ConstructionOption {
  readonly row: GuildConstructionRef;
  readonly left: number;
  /** Server time at which the cooldown ends; 0 if there is none. */
  readonly next: number;
  /** Null if it costs nothing, also because of the player's monthly card. */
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
    // Integer ten-thousandths avoid results such as 56.99999.
    reward: new ItemVO(
      reward.itemRefId,
      (reward.count * Math.round(WHOLE * GuildProxy.re.getAdditionOfBuild())) / WHOLE,
    ),
  };
}

export const constructionOptions = (): ConstructionOption[] =>
  GuildProxy.re.guildBuildInfoData.flatMap((state) => createOption(state) ?? []);

/** Number of members who constructed today, and its maximum. `isFull` if that keeps the player from constructing. */
export function buildersToday(): { readonly count: number; readonly most: number; readonly isFull: boolean } {
  const { guildInfoData: info, level } = GuildProxy.re;
  const most = GuildLevelRefMgr.it.getGuildLevelRefById(level)?.dailyGuildPeopleLimit ?? 0;
  const count = info?.constructPeopleNum ?? 0;
  // Members who have constructed today may do so again.
  return { count, most, isFull: !!info && count >= most && !info.isConstruct };
}

type BoxState = 'open' | 'ready' | 'done';

/** Today's construction boxes. The guild experience that all members earn by constructing unlocks them. */
export function constructionBoxes() {
  const { guildInfoData: info, guildBoxReceiveRefIds: opened } = GuildProxy.re;
  const exp = longToNumber(info?.dailyGuildExp);
  const boxes = GuildConstructionBoxRefMgr.it.getGuildConstructionBoxRefList().map((row) => {
    const state: BoxState = opened.includes(row.refId) ? 'done' : exp >= row.targetDailyGuildExp ? 'ready' : 'open';
    return { row, state };
  });
  return { exp, boxes };
}
