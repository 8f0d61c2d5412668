import { horsePetRef } from '#features/directBuy/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '../handlers';
import { activity } from '../kit/activity/activity';
import { packs } from '../kit/activity/packs';

const sales = activity(CmdEnumActivityType.HorsePet, {
  packs: packs({
    // Each sale has one pack. Nobody names it, since each has a product of its own.
    rows: (rows) =>
      rows(horsePetRef)
        .slice(-1)
        .map(({ refId, productId, gift: reward, buyLimitCount: most }) => ({ refId, productId, reward, most })),
    daily: true,
    payType: CmdPayType.HorsePetActivityType,
    tell: (player, { activityId, refId, count: buyCountDaily, reward }) =>
      player.tell(CmdCode.HorsePetInfoBuyBc, {
        activityId,
        reward,
        ...(activityId && { gift: { refId, buyCountDaily } }),
      }),
  }),
});

export const handlers: Handlers = {
  [CmdCode.HorsePetInfo]: sales.always((_, __, { packs: { rows, countOf } }) => ({
    gift: rows.map(({ refId }) => ({ refId, buyCountDaily: countOf(refId) })),
  })),
};
