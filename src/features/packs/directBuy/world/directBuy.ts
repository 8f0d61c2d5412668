import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { horsePetRef } from '../tables';

const sales = activity(CmdEnumActivityType.HorsePet, {
  packs: packs({
    // Sells only the last row of an activity's table, because the client shows only that pack.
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

export const requestHandlers: Handlers = {
  [CmdCode.HorsePetInfo]: sales.always((_, __, { packs: { rows, countOf } }) => ({
    gift: rows.map(({ refId }) => ({ refId, buyCountDaily: countOf(refId) })),
  })),
};
