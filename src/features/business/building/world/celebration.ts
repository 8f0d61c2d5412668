import { CELEBRATION, payOf, rowsFor, scoresOf } from '#features/business/marketing/MarketingRules';
import { marketingActivityOrderRef } from '#features/business/marketing/tables';
import { mustBeOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { deduct, grant } from '#world/kit/goods';
import { happened } from '#world/kit/happened';
import { loadRows } from '#world/kit/tables';
import { earned, totalIncome } from './buildings';

const POINTS = 100009;

export const handlers: Handlers = {
  [CmdCode.StartActivity]: (player) => {
    mustBeOpen(player, eOpenRefId.marketing);
    deduct(player, [{ id: POINTS, count: CELEBRATION }]);
    const [row] = draw(rowsFor(loadRows(marketingActivityOrderRef), player.record.vipLevel), 1);
    const [worst, best] = scoresOf(row!);
    const score = worst + Math.floor(Math.random() * (best - worst + 1));
    happened(player, 'celebrate');
    return { score, reward: grant(player, [earned(player, Math.floor(payOf(row!, totalIncome(player), score)))]) };
  },
};
