/*
 * Runs a play from the contract to the pay. The player signs for an offered role, then starts each
 * act, answers its story and performs, in this order; the last finished act ends the play. The
 * cast keeps the finished acts, the current act and the score bonus, while the run keeps the id of
 * the signed audition, with 0 for none. Requests for acts look up the contract first, so no act
 * can be played without one.
 */
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingStarCastBattleRspMsg, CmdBuildingStarCastProcessRspMsg } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { AnswerEffect, beginAct, finishStory, performAct } from '#world/kit/acts';
import { deduct, type Goods, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { canStartAct, PI_LAO, payForStars, XIN_QING } from '../BuildingStarRules';
import * as tables from '../tables';
import { type Cast, castOf, castVO, type TroupeRound, troupe } from './troupeSeason';

const roles = loadRows(tables.buildingStarPlayDifficultyRef);
const acts = loadRows(tables.buildingStarPlayStageRef);
const pays = loadRows(tables.buildingStarPlayRewardRef);
const buffs = loadRows(tables.buildingStarPlayBuffRef);
/** Reward for choosing the first answer in the story of an act. */
const GIFT: readonly Goods[] = [{ id: 200_067, count: 5 }];

const contractVO = (run: TroupeRound, cast: Cast) => ({ castInfo: castVO(cast), nowSignAuditionId: run.own.signed });

/**
 * Allows one contract at a time. `signed` names the play in progress and is cleared when it ends,
 * whereas `isSign` stays set, so a finished play can't be signed again.
 */
function sign(run: TroupeRound, auditionId: number): Cast {
  const cast = castOf(run, auditionId);
  if (!cast || cast.isSign || cast.isGiveUp || run.own.signed) throw new Refusal('没有可以签的合约');
  cast.isSign = true;
  run.own.signed = auditionId;
  return cast;
}

/** Declines an offered role, or leaves the play that the player has signed for. Leaving reduces the player's mood. */
function giveUp(run: TroupeRound, auditionId: number): Cast {
  const cast = castOf(run, auditionId);
  // A signed role is running only while the contract points to it. A finished play has `isSign`
  // but no contract, so it can't be given up.
  const isRunning = cast?.isSign && run.own.signed === auditionId;
  if (!cast || cast.isGiveUp || (cast.isSign && !isRunning)) throw new Refusal('没有可以放弃的角色');
  if (isRunning) {
    // The cost is capped at the mood that is left: with a cost of 10, 60 mood becomes 50 and 7
    // becomes 0.
    const cost = Math.min(ownedCount(run.player, XIN_QING), roles.get(cast.difficultyRefId)!.giveUpCost);
    deduct(run.player, [{ id: XIN_QING, count: cost }]);
    run.own.signed = 0;
  }
  cast.isGiveUp = true;
  return cast;
}

function requireContract(run: TroupeRound, auditionId: number): Cast {
  const cast = castOf(run, auditionId);
  // Without a contract `signed` is 0, which a request with id 0 would match. The check for a cast
  // has to refuse that case.
  if (!cast || run.own.signed !== auditionId) throw new Refusal('还没有签约的戏');
  return cast;
}

function actsOf({ difficultyRefId }: Cast) {
  const { type, difficulty } = roles.get(difficultyRefId)!;
  // The acts of a play share its id as their `refId`, so the difficulty is needed to pick those of
  // this role.
  return acts.by('refId', type).filter((act) => act.difficulty === difficulty);
}
/**
 * With no act in progress, `curStage` matches no act and the result is undefined.
 */
const actOf = (cast: Cast, stageId = cast.curStage) => actsOf(cast).find((act) => act.stageId === stageId);

function startAct(player: Player, cast: Cast, stageId: number): void {
  const act = actOf(cast, stageId);
  // `stages` holds the finished acts, so after one of them only act 2 passes. The next check stops
  // a second start of the same act, which would charge the player twice.
  if (!act || stageId !== cast.stages.length + 1) throw new Refusal('先把前一幕演完');
  if (cast.curStage > 0) throw new Refusal('这一幕还没有演完');
  // Checked before anything is paid, so a refusal leaves the player's goods unchanged.
  if (!canStartAct(act, (item) => ownedCount(player, item))) throw new Refusal('状态不佳，先去歇一歇再登台');
  const cost = resolveGoods(act.enterCost);
  // Fatigue is listed among the costs but rises instead of falling, so it is left out here and
  // granted below. In the first act, 60 mood and 0 fatigue become 50 and 15.
  deduct(
    player,
    cost.filter(({ id }) => id !== PI_LAO),
  );
  grant(
    player,
    cost.filter(({ id }) => id === PI_LAO),
  );
  // The act is marked as begun only after the payment has gone through.
  beginAct(cast, stageId);
}

function answerStory(player: Player, cast: Cast, option: number): MessageBody<CmdBuildingStarCastProcessRspMsg> {
  const act = actOf(cast);
  const answered = finishStory(cast, act?.plotId ?? 0, option);
  // Replaces earlier bonuses instead of adding to them. The id is that of the play, such as 1,
  // because its acts share it.
  if (answered === AnswerEffect.applause) cast.buffIds = [act!.refId];
  return {
    castInfo: castVO(cast),
    reward: answered === AnswerEffect.gift ? grant(player, GIFT) : [],
    buffIds: cast.buffIds,
  };
}

function perform(
  run: TroupeRound,
  cast: Cast,
  clothes: readonly number[],
): MessageBody<CmdBuildingStarCastBattleRspMsg> {
  const act = actOf(cast);
  if (!act) throw new Refusal('这一幕还没有开始');
  // An id without a row adds nothing, and without a bonus the sum is 0.
  const applause = cast.buffIds.reduce((sum, id) => sum + (buffs.get(id)?.effect ?? 0), 0);
  const { info } = performAct(run.player, cast, clothes, act.clothingStageRefId, applause);
  // Must follow the performance, which adds the act to `stages` if it earned a star. A failed last
  // act leaves the count short, so the play goes on and the act can be repeated.
  if (cast.stages.length === actsOf(cast).length) endPlay(run, cast);
  return { castInfo: castVO(cast), clothesStageRefId: act.clothingStageRefId, info };
}

/** Ends a play after its last act. The player's pay depends on the stars earned in all acts. */
function endPlay(run: TroupeRound, cast: Cast): void {
  const { own, player, score, shows } = run;
  const { difficultyRefId, stages } = cast;
  const { type, difficulty } = roles.get(difficultyRefId)!;
  const sum = (count: (stage: Cast['stages'][number]) => number): number =>
    stages.reduce((all, stage) => all + count(stage), 0);
  const stars = sum(({ star }) => star);
  const totalScore = sum((stage) => stage.score);
  // Each item is scaled separately by the stars of the whole play: seven stars turn 40 coins into
  // 53.
  const pay = resolveGoods(pays.get(type, difficulty)!.reward).map(({ id, count }) => ({
    id,
    count: payForStars(count, stars),
  }));
  // Without the contract, further performances are refused, so a play can't pay twice. The cast
  // keeps `isSign`, which closes its audition to the player.
  own.signed = 0;
  // These counters decide the player's places in the season rankings by score and by finished
  // plays.
  score.add(totalScore);
  shows.add(1);
  const reward = grant(player, pay);
  recordAction(player, 'show');
  // The pay is sent in this message because the reply to the performance doesn't contain it.
  player.tell(CmdCode.BuildingStarCastEndBc, { difficultyRefId, reward, totalScore });
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarCastInfo]: (player) => {
    // A player without a run gets undefined for both fields.
    const [run] = troupe.runs(player);
    return { castInfos: run?.own.casts.map((cast) => castVO(cast)!), nowSignAuditionId: run?.own.signed };
  },
  [CmdCode.BuildingStarCastSign]: troupe.play((_, { auditionId }, run) => contractVO(run, sign(run, auditionId))),
  [CmdCode.BuildingStarCastGiveUp]: troupe.play((_, { auditionId }, run) => contractVO(run, giveUp(run, auditionId))),
  [CmdCode.BuildingStarCastStart]: troupe.play((player, { auditionId, stageId }, run) => {
    const cast = requireContract(run, auditionId);
    startAct(player, cast, stageId);
    return { castInfo: castVO(cast) };
  }),
  [CmdCode.BuildingStarCastProcess]: troupe.play((player, { auditionId, chooseId }, run) =>
    answerStory(player, requireContract(run, auditionId), chooseId),
  ),
  [CmdCode.BuildingStarCastBattle]: troupe.play((_, { auditionId, clothingRefId }, run) =>
    perform(run, requireContract(run, auditionId), clothingRefId),
  ),
};
