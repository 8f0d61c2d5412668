import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { countList } from '#world/kit/counts';
import { isPackLocked } from '../LimitBeneRules';
import { limitBenefitsRef } from '../tables';

const benefits = activity(
  CmdEnumActivityType.LimitBenefits,
  {
    packs: packs({
      rows: (rows) => rows(limitBenefitsRef).map((row) => ({ ...row, price: row.cost, most: row.maxCount })),
      isOpen: (pack, { rows, countOf }) => !isPackLocked(pack, rows, countOf),
      payType: CmdPayType.LimitBenefitsActivityType,
      tell: (player, { refId, count, reward: rewards }) =>
        player.tell(CmdCode.LimitBenefitsPurchaseBc, { info: { refId, count }, rewards }),
    }),
  },
  { badge: CmdRedPointType.LimitBenefitsRed },
);

export const requestHandlers: Handlers = {
  [CmdCode.LimitBenefitsInfo]: benefits.always((_, __, own) => ({ infos: countList(own.packs.bought, 'count') })),
  [CmdCode.LimitBenefitsBuy]: benefits.play((_, { refId, count }, own) => ({
    rewards: own.packs.buy(refId, count),
    info: { refId, count: own.packs.countOf(refId) },
  })),
};
