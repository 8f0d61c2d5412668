import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { ArenaRankRefMgr } from './ArenaRefs';
import { ArenaUtils } from './ArenaUtils';

/** Item and amount that a player at this arena rank earns per hour. */
export const hourlyIncomeOf = (rank: number): ItemVO | undefined =>
  ItemUtils.design2itemList(ArenaRankRefMgr.it.getArenaRankRefById(ArenaUtils.maxRank(rank))?.minRwd)[0];
