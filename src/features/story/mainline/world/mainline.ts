import type { RowOf } from '#data/ref/table';
import { talentRef } from '#features/partners/talent/tables';
import { MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdItemVO, CmdOptEnum } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { enemyTeam, fightBattle } from '#world/kit/battles';
import { draw } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { judgePlayerOutfit } from '#world/kit/judge';
import { rankingMeasures } from '#world/kit/measures';
import { addGoldCardBonus, payStoryStep } from '#world/kit/monthCards';
import { lineUpOf, powerOf, talentOf } from '#world/kit/partners';
import { pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { isStoryOver, parseStepIds, rateStoryErrand, stepPrice } from '../MainlineRules';
import { chapterRef, stageEventRef, stageNpcRef, stageRef, stepRef } from '../tables';

type Stage = RowOf<typeof stageRef>;
type Step = RowOf<typeof stepRef>;
type Outcome = readonly [item: number, count: number, chance: number];

const { BOX, DISPATCH, DECISION, BOSS } = MainlineEventType;

const SCENE_OPENS = 1;

const stages = loadRows(stageRef);
const chapters = loadRows(chapterRef);
const events = loadRows(stageEventRef);
const people = loadRows(stageNpcRef);
const talents = loadRows(talentRef);
const steps = loadRows({ ...stepRef, name: `${stepRef.name}_1` });

interface Story {
  stage: number;
  /** Number of steps walked in the current level. When the story is over: the last level's number of steps plus 1. */
  step: number;
  /** Whether the player still has to complete the event at the current step. */
  isWaiting: boolean;
  /** Ids of passed levels whose reward box the player hasn't opened. */
  boxes: number[];
  /** Id of the last story scene that the player finished or skipped. */
  scene: number;
  walksByItself: boolean;
}

const story = definePlayerState<Story>(
  'story',
  () => ({ stage: stages[0]!.stageRefId, step: 0, isWaiting: false, boxes: [], scene: 0, walksByItself: false }),
  // Initial state of a bot: in the middle of the last chapter that the bot's level unlocks, with two unopened reward
  // boxes.
  ({ record }) => {
    const chapter = chapters.findLast(({ identityId }) => record.level >= identityId)!.refId;
    const now = stages.filter(({ chapterRefId }) => chapterRefId === chapter)[2]!.stageRefId;
    return {
      stage: now,
      boxes: stages
        .filter(({ stageRefId }) => stageRefId < now)
        .slice(-2)
        .map((row) => row.stageRefId),
    };
  },
);

rankingMeasures.set('story', { now: (player) => story(player).stage, isWhole: true });

const stageOf = (player: Player): Stage => stages.get(story(player).stage)!;
const stepOf = (stage: Stage, step: number): Step | undefined => steps.get(parseStepIds(stage)[step - 1] ?? 0);

/**
 * Returns the player's current story level. Throws a refusal if that story level has another type, or if the player's
 * own level is too low for the chapter.
 */
function requireLevel(player: Player, type: MainlineLevelType): Stage {
  const stage = stageOf(player);
  if (isOver(player) || stage.type !== type) throw new Refusal('故事还没有讲到这里');
  const { identityId } = chapters.get(stage.chapterRefId)!;
  if (player.record.level < identityId) throw new Refusal(`${identityId}级后，故事才会继续`);
  return stage;
}

const isOver = (player: Player): boolean => isStoryOver(stageOf(player), story(player).step);

pastActionCounts.set('stage', (player, only) => {
  const isPassed = ({ stageRefId }: Stage): boolean => stageRefId < story(player).stage || isOver(player);
  return stages.filter((stage) => isPassed(stage) && (!only || stage.stageRefId === only)).length;
});

/** Returns the current level and step. Throws a `Refusal` (error for the player) if no event of `type` is waiting. */
function requireEvent(player: Player, type: MainlineEventType): { readonly stage: Stage; readonly step: Step } {
  const stage = requireLevel(player, MainlineLevelType.Normal);
  const step = stepOf(stage, story(player).step);
  if (!story(player).isWaiting || step?.lastEventType !== type) throw new Refusal('这里没有什么要你定夺的');
  return { stage, step };
}

/** Completes the current event. After the last event of a story level, also completes the level. */
function completeEvent(player: Player): void {
  const own = story(player);
  own.isWaiting = false;
  if (own.step === parseStepIds(stageOf(player)).length) completeLevel(player);
}

function completeLevel(player: Player): void {
  const own = story(player);
  const { stageRefId, nextStageRefId, passReward } = stageOf(player);
  own.boxes.push(stageRefId);
  if (nextStageRefId) Object.assign(own, { stage: nextStageRefId, step: 0 });
  else own.step++;
  grant(player, resolveGoods(passReward));
  player.tell(CmdCode.MainStageCompleteBc, { stageRefId });
  recordAction(player, 'stage', 1, stageRefId);
}

function openBoxes(player: Player, ids: readonly number[]): MessageBody<CmdItemVO>[] {
  const own = story(player);
  own.boxes = own.boxes.filter((id) => !ids.includes(id));
  return grant(
    player,
    ids.flatMap((id) => resolveGoods(stages.get(id)!.boxReward)),
  );
}

export const requestHandlers: Handlers = {
  [CmdCode.MainGetCurrentStage]: (player) => {
    const { step, isWaiting, boxes, scene } = story(player);
    const stage = stageOf(player);
    const { lastEventType = 0, eventId = 0 } = (isWaiting && stepOf(stage, step)) || {};
    const npcs = [0, ...parseStepIds(stage)].map((id) => people.get(id)?.refId ?? 0);
    return {
      stageId: stage.stageRefId,
      chapterId: stage.chapterRefId,
      step,
      dialogGroupRefId: scene,
      eventType: lastEventType,
      eventId,
      unRewardStages: [...boxes],
      npcList: npcs,
    };
  },
  [CmdCode.MainBeginStage]: (player, { stageRefId }) => {
    if (stageRefId !== requireLevel(player, stageOf(player).type).stageRefId) throw new Refusal('故事还没有讲到这里');
    return {};
  },
  [CmdCode.MainChangeAutoForward]: (player, { status }) => {
    story(player).walksByItself = status;
    return { status };
  },

  [CmdCode.MainForward]: (player) => {
    const own = story(player);
    const stage = requireLevel(player, MainlineLevelType.Normal);
    const next = stepOf(stage, own.step + 1);
    if (own.isWaiting || !next) throw new Refusal('先把眼前的事办妥');
    const power = powerOf(player);
    payStoryStep(player, (change) => stepPrice(next, power, change));
    const step = ++own.step;
    own.isWaiting = true;
    const isBox = next.lastEventType === BOX;
    const reward = isBox ? grant(player, addGoldCardBonus(player, resolveGoods(next.reward))) : [];
    if (isBox) completeEvent(player);
    return { step, eventType: next.lastEventType, eventId: next.eventId, reward };
  },
  [CmdCode.MainOptSelect]: (player, { select }) => {
    const { step } = requireEvent(player, DECISION);
    const { optAResult, optBResult } = events.get(step.eventId)!;
    const outcomes: readonly Outcome[] = select === CmdOptEnum.A ? optAResult : optBResult;
    const [won] = draw(
      outcomes.map(([id, count, weight], index) => ({ id, count, weight, index })),
      1,
    );
    grant(player, addGoldCardBonus(player, [won!]));
    completeEvent(player);
    return { select, result: [won!.index] };
  },
  [CmdCode.MainTalentSelect]: (player, { talentRefId: [chosen = 0] }) => {
    const { stage, step } = requireEvent(player, DISPATCH);
    const who = talentOf(player, chosen) && talents.get(chosen);
    if (!who) throw new Refusal('没有这位伙伴');
    const { buff, reward } = events.get(step.eventId)!;
    const { rate } = rateStoryErrand(powerOf(player, chosen), who, buff, stage.powerRequire);
    const result = Math.random() * 100 < rate;
    const itemList = result ? grant(player, addGoldCardBonus(player, resolveGoods(reward))) : [];
    completeEvent(player);
    return { result, itemList };
  },
  [CmdCode.MainBossBattle]: (player) => {
    const { step } = requireEvent(player, BOSS);
    if (lineUpOf(player).length === 0) throw new Refusal('先请一位伙伴上阵');
    const result = fightBattle(player, enemyTeam(Number(step.enemy)));
    if (!result.isVictory) return { result, reward: [] };
    const reward = grant(player, addGoldCardBonus(player, resolveGoods(step.reward)));
    completeEvent(player);
    return { result, reward };
  },

  [CmdCode.MainClothingBattle]: (player, { clothingRefId }) => {
    const { clothingStageRefId } = requireLevel(player, MainlineLevelType.Clothes);
    const info = judgePlayerOutfit(player, clothingRefId, clothingStageRefId);
    recordAction(player, 'contest', 1, info.star ?? 0);
    if (info.star) completeLevel(player);
    return { info };
  },
  [CmdCode.MainDialogStage]: (player, { stageRefId }) => {
    if (requireLevel(player, MainlineLevelType.Dialog).stageRefId !== stageRefId)
      throw new Refusal('故事还没有讲到这里');
    completeLevel(player);
    return {};
  },
  [CmdCode.SectionRecord]: (player, { status, dialogGroupId, stageRefId, backSee }) => {
    if (stageRefId && !backSee && status !== SCENE_OPENS) story(player).scene = dialogGroupId;
    return {};
  },

  [CmdCode.MainTakePassReward]: (player, { stageRefId }) => {
    if (!story(player).boxes.includes(stageRefId)) throw new Refusal('没有可以领取的奖励');
    return { stageRefId, reward: openBoxes(player, [stageRefId]) };
  },
  [CmdCode.MainTakePassRewardOneKey]: (player) => {
    const stageRefIds = story(player).boxes;
    return { stageRefIds, reward: openBoxes(player, stageRefIds) };
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.autoForward = story(player).walksByItself;
  });
}
