import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { keyPacksPart, keyTasksPart } from '#world/kit/activity/keys';
import { prizePool } from '#world/kit/activity/prizePool';
import { countList } from '#world/kit/counts';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { ANY_CARD, CARDS_PER_STAGE } from '../FlopRules';
import { flopGiftRef, flopRewardRef, flopStageRef, flopTaskRef } from '../tables';

interface Board {
  stage: number;
  /** Reward ids of the turned cards, by card index. */
  cards: Record<number, number>;
}

const flop = activity(CmdEnumActivityType.Flop, {
  pool: prizePool({ rows: (rows) => rows(flopRewardRef).map((row) => ({ ...row, most: 1, set: row.stageRefId })) }),
  tasks: keyTasksPart(flopTaskRef, {
    tell: ({ player }, taskInfos) => player.tell(CmdCode.FlopTaskUpdateBc, { taskInfos }),
  }),
  gifts: keyPacksPart(flopGiftRef, {
    payType: CmdPayType.flopType,
    tell: (player, { refId, count: buyCountDaily, reward }) =>
      player.tell(CmdCode.FlopChargeBc, { giftInfo: { refId, buyCountDaily }, reward }),
  }),
  board: (): Board => ({ stage: 1, cards: {} }),
});

const turnedCards = ({ cards }: Board) =>
  Object.entries(cards).map(([index, refId]) => ({ index: Number(index), refId }));

export const requestHandlers: Handlers = {
  [CmdCode.FlopInfo]: flop.always((_, __, { activityId, board, gifts, tasks }) => ({
    activityId,
    refId: board.stage,
    indexMap: turnedCards(board),
    taskInfo: tasks.list(),
    giftInfo: countList(gifts.bought, 'buyCountDaily'),
  })),
  [CmdCode.FlopTakeReward]: flop.play((player, { index }, { board, pool, rows }) => {
    const closed = Array.from({ length: CARDS_PER_STAGE }, (_, place) => place).filter(
      (place) => !(place in board.cards),
    );
    const place = index === ANY_CARD ? pickRandom(closed) : closed.find((one) => one === index);
    if (place === undefined) throw new Refusal('这张卡牌已经翻开了');
    const cost = rows(flopStageRef).find(({ refId }) => refId === board.stage)?.cost;
    const [won] = pool.draw(1, () => deduct(player, resolveGoods(cost ?? '')));
    board.cards[place] = won!.refId;
    // Begin the next stage when all cards are turned. The last stage keeps its open cards.
    if (pool.set > board.stage) Object.assign(board, { stage: pool.set, cards: {} });
    return { refId: board.stage, indexMap: turnedCards(board), reward: grant(player, resolveGoods(won!.reward)) };
  }),
  [CmdCode.FlopTakeGiftReward]: flop.play((_, { giftRefId: refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    giftInfo: { refId, buyCountDaily: gifts.countOf(refId) },
  })),
  [CmdCode.FlopTakeTaskReward]: flop.always((_, { taskId }, { tasks }) => ({
    reward: tasks.claim(taskId),
    taskInfo: tasks.infoOf(taskId),
  })),
};
