import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { parseRewards } from '#data/item/rewardText';
import { GlobalData } from '#data/player/GlobalData';
import { PoolInfoRefMgr } from '#data/ref/tables/CommonRefs';
import { type LotteryCost, lotteryCost } from '#data/ref/tables/LotteryRules';
import type { WishTreeCostType } from '#protocol/net';

const NOTHING = { id: 0, count: 0 };

/** Current cost of a draw from a lottery pool, for this player. */
export function getLotteryCost(pool: number, kind: WishTreeCostType): LotteryCost {
  const row = PoolInfoRefMgr.it.getPoolInfoRefById(pool);
  if (!row) return { ticket: NOTHING, item: NOTHING };
  const [once = NOTHING] = parseRewards(row.oncePrice);
  const [ten = NOTHING] = parseRewards(row.tenPrice);
  const tickets = row.callVoucher ? ItemUtils.getResItemNum(row.callVoucher) : 0;
  return lotteryCost({ ...row, ticket: row.callVoucher, once, ten }, kind, tickets, GlobalData.player.vipLevel);
}

/** Items that the player pays for a draw from a lottery pool, tickets first. Empty for the cost type `FreeSummon`. */
export const lotteryCostItems = (pool: number, kind: WishTreeCostType): ItemVO[] =>
  Object.values(getLotteryCost(pool, kind)).flatMap(({ id, count }) => (count > 0 ? new ItemVO(id, count) : []));
