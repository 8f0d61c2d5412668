import {
  availableCelebrations,
  CELEBRATION_COST,
  celebrationPay,
  scoreRangeOf,
} from '#features/business/marketing/MarketingRules';
import { marketingActivityOrderRef } from '#features/business/marketing/tables';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { deduct, grant } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { countAsEarned, totalIncome } from './buildings';

const POINTS = 100009;

export const requestHandlers: Handlers = {
  [CmdCode.StartActivity]: (player) => {
    requireFeatureOpen(player, eOpenRefId.marketing);
    deduct(player, [{ id: POINTS, count: CELEBRATION_COST }]);
    const [row] = draw(availableCelebrations(loadRows(marketingActivityOrderRef), player.record.vipLevel), 1);
    const [worst, best] = scoreRangeOf(row!);
    const score = worst + Math.floor(Math.random() * (best - worst + 1));
    recordAction(player, 'celebrate');
    return {
      score,
      reward: grant(player, [countAsEarned(player, Math.floor(celebrationPay(row!, totalIncome(player), score)))]),
    };
  },
};
