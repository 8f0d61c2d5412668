import type { RowOf } from '#data/ref/table';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdObservatoryStageBattleRspMsg } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { applyApplause, sumScores } from '#world/kit/acts';
import { draw } from '#world/kit/chance';
import { outfitOf } from '#world/kit/clothes';
import { countList } from '#world/kit/counts';
import { deduct, grant, items, resolveGoods } from '#world/kit/goods';
import { judgePlayerOutfit, scoreOutfit } from '#world/kit/judge';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { computeRanking } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import {
  AstrologyOutcome,
  isObservatoryStageOpen,
  isStoryStage,
  MAX_QUICK_ATTEMPTS,
  MAX_STAGE_STARS,
  starRewardsOf,
} from '../ObservatoryRules';
import {
  observatoryAstrologyRef,
  observatoryClothingStageRef,
  observatorySignRef,
  observatoryStageRef,
} from '../tables';
import { hasPaidPass, type Observatory, observatory, observatoryConfig } from './observatoryKit';

type Stage = RowOf<typeof observatoryStageRef>;

// Star map: players who repeat a won contest use up the day's free attempts, then tickets

const triesOf = ({ player, stages }: Observatory) => resetDaily(stages, player.world, { tried: 0 });
const triesLeft = (run: Observatory): number =>
  Math.max(0, observatoryConfig(run.rows).dailyQuickStage - triesOf(run).tried);

const passedOf = ({ stages: { heard, stars } }: Observatory, stageRefId: number) => {
  const starCount = stars[stageRefId] ?? 0;
  return { stageRefId, starCount, passed: starCount > 0 || heard.includes(stageRefId) };
};

function requireOpenStage(run: Observatory, refId: number): Stage {
  const rows = run.rows(observatoryStageRef);
  const stageOf = (id: number): Stage | undefined => rows.find((one) => one.refId === id);
  const stage = stageOf(refId);
  if (!stage || !isObservatoryStageOpen(stage, stageOf, (id) => passedOf(run, id)))
    throw new Refusal('前面的星星还没有点亮');
  return stage;
}

/** Pays for attempts at a stage: uses today's free attempts first, then tickets. */
function payTries(run: Observatory, { cost }: Stage, count: number): void {
  const free = Math.min(triesLeft(run), count);
  deduct(run.player, resolveGoods(cost, count - free));
  triesOf(run).tried += free;
}

const contestOf = ({ rows }: Observatory, { conditionRefId }: Stage) =>
  rows(observatoryClothingStageRef).find(({ refId }) => refId === conditionRefId) ?? conditionRefId;

/** Judges an outfit in a contest. Uses up an attempt only if the player repeats a won contest and wins again. */
function playContestStage(
  run: Observatory,
  stage: Stage,
  clothes: readonly number[],
): MessageBody<CmdObservatoryStageBattleRspMsg> {
  const { player, stages } = run;
  const { refId } = stage;
  const contest = contestOf(run, stage);
  const battleInfo = applyApplause(judgePlayerOutfit(player, clothes, contest), contest, additionOf(run) / 100);
  const star = battleInfo.star ?? 0;
  const before = stages.stars[refId] ?? 0;
  if (before > 0 && star > 0) payTries(run, stage, 1);
  recordAction(player, 'contest', 1, star);
  const won = starRewardsOf(stage).slice(before, star);
  if (before > 0 && star > 0) won.push(stage.reward);
  if (star > before) stages.stars[refId] = star;
  stages.scores[refId] = Math.max(stages.scores[refId] ?? 0, sumScores(battleInfo));
  return {
    battleInfo,
    rewards: grant(
      player,
      won.flatMap((reward) => resolveGoods(reward)),
    ),
  };
}

function playQuickAttempts(
  run: Observatory,
  stage: Stage,
  count: number,
): MessageBody<CmdObservatoryStageBattleRspMsg> {
  if ((run.stages.stars[stage.refId] ?? 0) < MAX_STAGE_STARS) throw new Refusal('先拿到三颗星，再来速通');
  if (!Number.isInteger(count) || count < 1 || count > MAX_QUICK_ATTEMPTS) throw new Refusal('一次最多速通五回');
  payTries(run, stage, count);
  recordAction(run.player, 'contest', count, MAX_STAGE_STARS);
  const quickReward = Array.from({ length: count }, (_, i) => ({
    count: i + 1,
    reward: grant(run.player, resolveGoods(stage.reward)),
  }));
  return { quickReward };
}

function scoreOf(one: Player, activityId: string, stage: Stage): number {
  const run = observatory.run(one, activityId);
  if (!run) return 0;
  return one.isNeighbour ? scoreOutfit(outfitOf(one), contestOf(run, stage)) : (run.stages.scores[stage.refId] ?? 0);
}

// Astrology: each player has one free question per day and can buy two more

const ASKS_A_DAY = 1;
const BUYS_A_DAY = 2;
const ANSWERS: Readonly<Record<number, { readonly reward: string; readonly additions: readonly number[] }>> = {
  [AstrologyOutcome.good]: { reward: '1_200067_10,1_200011_2', additions: [500, 600, 800, 1000] },
  [AstrologyOutcome.bad]: { reward: '1_200068_1', additions: [-500, -300, -200] },
  [AstrologyOutcome.normal]: { reward: '1_200067_6', additions: [0] },
};

const questionsOf = ({ astrology, player }: Observatory) =>
  resetDaily(astrology, player.world, { asked: 0, bought: 0, addition: 0 });
const additionOf = (run: Observatory): number => questionsOf(run).addition;
const countsOf = (run: Observatory) => {
  const { asked, bought } = questionsOf(run);
  return { astrologyCount: ASKS_A_DAY + bought - asked, astrologyBuyCount: BUYS_A_DAY - bought };
};

// Signing in: once a day, until all rewards are claimed

const canSign = ({ day, signs, rows }: Observatory): boolean =>
  signs.last < day && signs.days < rows(observatorySignRef).length;

export const requestHandlers: Handlers = {
  [CmdCode.ObservatoryInfo]: observatory.always((_, { activityId }, run) => ({
    activityId,
    signDays: run.signs.days,
    sign: canSign(run),
    ...countsOf(run),
    addition: additionOf(run),
    feastGiftCount: run.feast.gifts,
    feastOpen: run.feast.isHeld,
    easyPassActive: hasPaidPass(run),
    easyPassRewardLevels: [...run.free.taken, ...run.paid.taken],
    stageCount: triesLeft(run),
    tasks: run.tasks.list(),
    shopInfos: countList(run.shop.bought, 'count'),
    stageInfos: run.rows(observatoryStageRef).map(({ refId }) => passedOf(run, refId)),
  })),
  [CmdCode.ObservatorySign]: observatory.play((player, { activityId }, run) => {
    if (!canSign(run)) throw new Refusal('今天已经签过到了');
    const { signs } = run;
    Object.assign(signs, { days: signs.days + 1, last: run.day });
    const { reward } = run.rows(observatorySignRef).find(({ days }) => days === signs.days)!;
    return { activityId, signDays: signs.days, rewards: grant(player, resolveGoods(reward)) };
  }),
  [CmdCode.ObservatoryTaskReward]: observatory.always((_, { activityId, taskRefId }, { tasks }) => ({
    activityId,
    rewards: tasks.claim(taskRefId),
    task: tasks.infoOf(taskRefId),
  })),
  [CmdCode.ObservatoryEasyPassReward]: observatory.always((_, { activityId, level }, { free, paid }) => {
    const goals = free.has(level) ? free : paid;
    return { activityId, level, rewards: goals.claim(level) };
  }),
  [CmdCode.ObservatoryShopBuy]: observatory.play((_, { activityId, refId, count }, { shop }) => ({
    activityId,
    refId,
    rewards: shop.buy(refId, count),
    count: shop.countOf(refId),
  })),
  [CmdCode.ObservatoryStagePass]: observatory.play((player, { activityId, refId }, run) => {
    const stage = requireOpenStage(run, refId);
    if (!isStoryStage(stage)) throw new Refusal('这颗星要换装来点亮');
    const { heard } = run.stages;
    const isNew = !heard.includes(refId);
    if (isNew) heard.push(refId);
    const rewards = isNew ? grant(player, resolveGoods(stage.starReward1)) : [];
    return { activityId, stageInfo: passedOf(run, refId), rewards };
  }),
  [CmdCode.ObservatoryStageBattle]: observatory.play((_, { activityId, refId, clothingRefId, quickCount }, run) => {
    const stage = requireOpenStage(run, refId);
    if (isStoryStage(stage)) throw new Refusal('这颗星有故事要讲');
    const played = quickCount ? playQuickAttempts(run, stage, quickCount) : playContestStage(run, stage, clothingRefId);
    return { activityId, stageInfo: passedOf(run, refId), quickCount: triesLeft(run), ...played };
  }),
  [CmdCode.ObservatoryStageRank]: observatory.always((player, { activityId, stageRefId }, run) => {
    const stage = run.rows(observatoryStageRef).find(({ refId }) => refId === stageRefId);
    if (!stage) throw new Refusal('星图上没有这颗星');
    const places = computeRanking(player, (one) => scoreOf(one, run.activityId, stage));
    const rankInfos = places.map(({ id, score }, i) => {
      const { nickname: playerName, playerPersonality, serverId } = publicProfile(requirePlayer(player.world, id));
      return { rank: i + 1, playerName, score, playerPersonality, serverId };
    });
    return { activityId, stageRefId, rankInfos };
  }),
  [CmdCode.ObservatoryAstrology]: observatory.play((player, { activityId, chooseParam }, run) => {
    const outcome = run.rows(observatoryAstrologyRef).find((row) => row.chooseParam === chooseParam);
    if (!outcome) throw new Refusal('星星没有听懂这个问题');
    if (countsOf(run).astrologyCount <= 0) throw new Refusal('今天的问星次数用完了');
    const { additions, reward } = ANSWERS[outcome.groupId] ?? ANSWERS[AstrologyOutcome.normal]!;
    const [{ addition } = { addition: 0 }] = draw(
      additions.map((one) => ({ addition: one })),
      1,
    );
    const today = questionsOf(run);
    Object.assign(today, { addition, asked: today.asked + 1 });
    return { activityId, addition, rewards: grant(player, resolveGoods(reward)) };
  }),
  [CmdCode.ObservatoryAstrologyBuyCount]: observatory.play((player, { activityId, count }, run) => {
    if (!Number.isInteger(count) || count < 1 || count > countsOf(run).astrologyBuyCount)
      throw new Refusal('今天不能再买问星次数了');
    deduct(player, resolveGoods(observatoryConfig(run.rows).astrologyCost, count));
    questionsOf(run).bought += count;
    return { activityId, ...countsOf(run) };
  }),
};

export function start(world: World): void {
  // Star tokens from any source count for the observatories' ranking.
  world.events.on('gained', (player, id, count) => {
    if (items.get(id)?.type === CmdItemType.observatoryStar) recordAction(player, 'starlight', count);
  });
}
