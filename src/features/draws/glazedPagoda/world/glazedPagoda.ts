import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { keyPacksPart, keyTasksPart } from '#world/kit/activity/keys';
import type { Round } from '#world/kit/activity/parts';
import { prizePool } from '#world/kit/activity/prizePool';
import { countList } from '#world/kit/counts';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { glazedPagodaCostRef, glazedPagodaGiftRef, glazedPagodaRewardRef, glazedPagodaTaskRef } from '../tables';

/** Item id of the bells that pay for draws. */
const BELL = 200117;

const useless = (round: Round): number | undefined => (pagoda.whole(round).pool.set === 0 ? BELL : undefined);

const pagoda = activity(
  CmdEnumActivityType.GlazedPagoda,
  {
    pool: prizePool({
      rows: (rows) => rows(glazedPagodaRewardRef).map((row) => ({ ...row, most: 1, set: row.layer })),
    }),
    tasks: keyTasksPart(glazedPagodaTaskRef, {
      useless,
      tell: ({ player, activityId }, taskInfos) =>
        player.tell(CmdCode.GlazedPagodaTaskUpdateBc, { activityId, taskInfos }),
    }),
    gifts: keyPacksPart(glazedPagodaGiftRef, { useless }),
  },
  { badge: CmdRedPointType.GlazedPagodaRed },
);

/** Current storey; the top one when all rewards are won. */
const layerOf = ({ pool, rows }: RoundOf<typeof pagoda>): number => pool.set || rows(glazedPagodaCostRef).length;
const pagodaProgress = (run: RoundOf<typeof pagoda>) => ({
  layer: layerOf(run),
  rewardRefId: Object.keys(run.pool.came).map(Number),
});

export const requestHandlers: Handlers = {
  [CmdCode.GlazedPagodaInfo]: pagoda.always((_, __, run) => ({
    ...pagodaProgress(run),
    task: run.tasks.list(),
    gifts: countList(run.gifts.bought, 'count', 'giftRefId'),
  })),
  [CmdCode.GlazedPagodaSummon]: pagoda.play((player, _, run) => {
    const cost = run.rows(glazedPagodaCostRef).find(({ refId }) => refId === layerOf(run))?.cost;
    const [won] = run.pool.draw(1, () => deduct(player, resolveGoods(cost ?? '')));
    return { ...pagodaProgress(run), summonRefId: won!.refId, reward: grant(player, resolveGoods(won!.reward)) };
  }),
  [CmdCode.GlazedPagodaBuyGift]: pagoda.play((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    gifts: [{ giftRefId: refId, count: gifts.countOf(refId) }],
  })),
  [CmdCode.GlazedPagodaTakeTaskReward]: pagoda.always((_, { refId }, { tasks }) => ({
    reward: tasks.claim(refId),
    task: [tasks.infoOf(refId)!],
  })),
};
