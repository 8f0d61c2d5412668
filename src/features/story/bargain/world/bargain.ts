import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdStageInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle } from '#world/kit/battles';
import { draw } from '#world/kit/chance';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, type Goods, grant, resolveGoods, tryDeduct } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import {
  type BargainStageRef,
  GRADE_S,
  GRADE_SS,
  gradeForScore,
  parseGradeThresholds,
  remainingRounds,
  rewardForGrade,
} from '../BargainRules';
import * as tables from '../tables';

const BARROW = 212011;
const PROPOSAL = 100025;
const CARDS = 4;

const stages = loadRows(tables.bargainStageRef);
const scores = loadRows(tables.bargainScoreRef);
const tricks = loadRows(tables.bargainTypeRandomRef);
const trickLevels = loadRows(tables.bargainTypeLevelRef);
const ladder = loadRows(tables.bargainStageProcessRewardRef);
const quickVip = constantNumber('AcquisitionQuickNeedVipLevel');

type Trick = (typeof tricks)[number];

/** State of a negotiation. `count` is the number of cards played, `addCount` the number of extra rounds. */
interface OngoingDeal {
  readonly stage: number;
  cards: readonly number[];
  score: number;
  count: number;
  addCount: number;
}

interface Memory {
  talk: OngoingDeal | null;
  /** Best grade of each unlocked deal; 0 for none. */
  readonly stars: Record<number, number>;
  readonly claimed: number[];
  skip: boolean;
}

const memory = definePlayerState<Memory>('bargain', () => ({ talk: null, stars: { 1: 0 }, claimed: [], skip: false }));

const thresholds = ({ scoreRefId }: BargainStageRef): number[] => parseGradeThresholds(scores.get(scoreRefId)!);
const fourCards = (): number[] =>
  draw(tricks, CARDS, { without: (trick, won) => won.includes(trick) }).map(({ refId }) => refId);
const costOf = ({ stage }: OngoingDeal, { level }: Trick) => resolveGoods(trickLevels.get(stage, level)!.cost);

/** Returns the deal with this id. Throws a refusal if the deal is locked. */
function requireOpenDeal(player: Player, id: number): BargainStageRef {
  const row = stages.get(id);
  if (!row || !isFeatureOpen(player, eOpenRefId.acquisition) || !(id in memory(player).stars))
    throw new Refusal('这桩生意还没有开谈');
  return row;
}

function requireOngoingDeal(player: Player): { talk: OngoingDeal; row: BargainStageRef } {
  const { talk } = memory(player);
  if (!talk) throw new Refusal('现在没有正在谈的生意');
  return { talk, row: stages.get(talk.stage)! };
}

const infoOf = (player: Player, { stage, cards, ...talk }: OngoingDeal): MessageBody<CmdStageInfo> => ({
  ...talk,
  stageRefId: stage,
  trickRefId: [...cards],
  skip: memory(player).skip,
});

function begin(player: Player, id: number): OngoingDeal {
  const own = memory(player);
  if (own.talk && own.talk.stage !== id) throw new Refusal('先把手上的生意谈完');
  requireOpenDeal(player, id);
  if (own.talk) return own.talk;
  deduct(player, [{ id: PROPOSAL, count: 1 }]);
  own.talk = { stage: id, cards: fourCards(), score: 0, count: 0, addCount: 0 };
  return own.talk;
}

/** Adds a card's score and extra rounds, then draws new cards. Doesn't charge the price. */
function applyCard(talk: OngoingDeal, { share, addCount }: Trick): void {
  talk.score += share;
  talk.count++;
  talk.addCount += addCount;
  talk.cards = fourCards();
}

/** Extra reward for players who have unlocked vehicles: one wheelbarrow for grade S, two for SS. */
function wheelbarrowReward(player: Player, star: number): Goods[] {
  const count = star - GRADE_S + 1;
  return count > 0 && isFeatureOpen(player, eOpenRefId.vehicle) ? [{ id: BARROW, count }] : [];
}

/** Ends the negotiation: grades the score, grants the reward and, from S on, unlocks the next deal. */
function finishDeal(player: Player, { stage, score }: OngoingDeal) {
  const own = memory(player);
  const row = stages.get(stage)!;
  const star = gradeForScore(thresholds(row), score);
  own.talk = null;
  own.stars[stage] = Math.max(own.stars[stage]!, star);
  const next = stages.filter(({ refId, preStageRefId }) => preStageRefId === stage && !(refId in own.stars));
  const unlockStage = star >= GRADE_S && next.length > 0;
  if (unlockStage) {
    for (const { refId } of next) own.stars[refId] = 0;
    player.tell(CmdCode.BargainStageUnlockBc, { stageRefId: next.map(({ refId }) => refId) });
  }
  recordAction(player, 'bargain', 1, stage);
  return {
    stageRefId: stage,
    star,
    score,
    reward: grant(player, [...resolveGoods(rewardForGrade(row, star)), ...wheelbarrowReward(player, star)]),
    unlockStage,
  };
}

/** Plays the best affordable card in each round. Stops early if the player can't afford any card. */
function playAll(player: Player, talk: OngoingDeal, row: BargainStageRef): void {
  while (remainingRounds(row, talk) > 0) {
    const best = talk.cards.map((id) => tricks.get(id)!).sort((a, b) => b.share - a.share);
    const card = best.find((trick) => tryDeduct(player, costOf(talk, trick)));
    if (!card) return;
    applyCard(talk, card);
  }
}

/**
 * Whether the player can finish the deal instantly. Requires grade SS in the deal, a minimum player level, and an
 * unlocked game feature or a VIP level. For the last deal, grade SS in the previous deal is enough.
 */
function canSweep(player: Player, { refId, preStageRefId, targetLevel }: BargainStageRef): boolean {
  const { stars } = memory(player);
  const isOpen = isFeatureOpen(player, eOpenRefId.acquisitionQuick) || player.record.vipLevel >= quickVip;
  const isPerfect = stars[refId] === GRADE_SS || (refId === stages.at(-1)!.refId && stars[preStageRefId] === GRADE_SS);
  return isOpen && isPerfect && player.record.level >= targetLevel;
}

export const requestHandlers: Handlers = {
  [CmdCode.BargainInfo]: (player) => {
    const { talk, claimed } = memory(player);
    return { currStageRefId: talk?.stage ?? 0, progressIds: claimed };
  },
  [CmdCode.BargainStageList]: (player) => ({
    stage: Object.entries(memory(player).stars).map(([id, star]) => ({ stageRefId: Number(id), star })),
  }),
  [CmdCode.BargainIntoStage]: (player, { stageRefId }) => ({ stageInfo: infoOf(player, begin(player, stageRefId)) }),
  [CmdCode.BargainSelectTrick]: (player, { trickRefId }) => {
    const { talk, row } = requireOngoingDeal(player);
    const trick = tricks.get(trickRefId);
    if (!trick || !talk.cards.includes(trickRefId)) throw new Refusal('手里没有这张牌');
    if (remainingRounds(row, talk) <= 0) throw new Refusal('牌已经出完了');
    deduct(player, costOf(talk, trick));
    applyCard(talk, trick);
    return { stageInfo: infoOf(player, talk) };
  },
  [CmdCode.BargainBargainSkip]: (player, { skip }) => {
    requireFeatureOpen(player, eOpenRefId.bargainSkip);
    memory(player).skip = skip;
    return { skip };
  },
  [CmdCode.BargainFinish]: (player, { attackBoss }) => {
    const { talk, row } = requireOngoingDeal(player);
    if (!attackBoss) return finishDeal(player, talk);
    if (remainingRounds(row, talk) > 0) throw new Refusal('先把牌出完');
    deduct(player, resolveGoods(row.bossCost));
    const result = fightBattle(player, enemyTeam(row.bossEnemyGroupRefId));
    if (!result.isVictory) return { result, stageRefId: talk.stage };
    talk.score += row.bossScore;
    return { result, ...finishDeal(player, talk) };
  },
  [CmdCode.BargainOneKeyPass]: (player, { stageRefId }) => {
    requireFeatureOpen(player, eOpenRefId.bargainAuto);
    const talk = begin(player, stageRefId);
    const row = stages.get(stageRefId)!;
    playAll(player, talk, row);
    const hasAttack = remainingRounds(row, talk) <= 0 && tryDeduct(player, resolveGoods(row.bossCost));
    if (hasAttack && fightBattle(player, enemyTeam(row.bossEnemyGroupRefId)).isVictory) talk.score += row.bossScore;
    return finishDeal(player, talk);
  },
  [CmdCode.BargainFastFinish]: (player, { stageRefId, count }) => {
    if (!canSweep(player, requireOpenDeal(player, stageRefId))) throw new Refusal('这桩生意还不能速谈');
    if (!(count >= 1)) throw new Refusal('次数不对');
    deduct(player, [{ id: PROPOSAL, count }]);
    // Store the grade: players can finish the final deal instantly without having reached grade SS in it.
    memory(player).stars[stageRefId] = GRADE_SS;
    recordAction(player, 'bargain', count, stageRefId);
    const best = rewardForGrade(stages.get(stageRefId)!, GRADE_SS);
    const won = () => grant(player, [...resolveGoods(best), ...wheelbarrowReward(player, GRADE_SS)]);
    return { reward: Array.from({ length: count }, () => ({ reward: won() })) };
  },
  [CmdCode.BargainProgressReward]: (player, { refId }) => {
    const { claimed, stars } = memory(player);
    const row = ladder.get(refId);
    if (!row || claimed.includes(refId) || !(stars[row.targetStage]! > 0)) throw new Refusal('没有可以领取的奖励');
    claimed.push(refId);
    return { progressIds: claimed, rewards: grant(player, resolveGoods(row.reward)) };
  },
};
