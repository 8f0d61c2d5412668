import { ItemUtils } from '#data/item/ItemUtils';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType, ResultType } from '#features/story/battle/FightType';
import { GameLogic } from '#features/story/battle/GameLogic';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import type { Answer } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import type { CmdCode } from '#protocol/codes';
import { CmdOptEnum } from '#protocol/net';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineProxy } from './MainlineProxy';
import { StageEventRefMgr } from './MainlineRefs';

/** Decisions during story events, made by the player (`playerDecisions`) or by auto-play (`autoPlayDecisions`). */
export interface StoryDecisions {
  /** Returns the id of the partner to send on an errand; 0 if the player cancels. */
  send(eventId: number): Promise<number>;
  /** Returns the chosen option of a decision; 0 if the player closed the view without a choice. */
  decide(eventId: number): Promise<CmdOptEnum | 0>;
  /** Handles the server's report of a battle. Returns whether the player won. */
  fight(battle: Answer<typeof CmdCode.MainBossBattle>): Promise<boolean>;
  /** Chooses an outfit for a dress-up contest. Returns whether the outfit passed. */
  dress(stage: number): Promise<boolean>;
  /**
   * Called when the story can't continue, for example without partners for a battle. `reason` is a message for the
   * player.
   */
  stop(reason: string): void;
}

/** Opens dialogs in which the player makes the decisions of story events. */
export const playerDecisions: StoryDecisions = {
  send: (eventId) => new Promise((choose) => ViewMgr.it.push('MainlineDispatchPersonView', [eventId, choose])),
  decide: (eventId) => new Promise((choose) => ViewMgr.it.push('MainlineDecisionView', [eventId, choose])),
  fight: (answer) =>
    FightProxy.re.playReport({ type: FightType.mainline, report: answer.result, answer, reward: answer.reward }),
  dress: async (stage) =>
    !!(await runContest({ type: DressType.Level, from: 'MainlineEventClothes', stage }, async (clothes) => {
      const { info } = await MainlineProxy.re.requestMainClothingBattle(clothes);
      return info ? { stage, info } : null;
    })),
  stop: (reason) => UIHelper.showCommonTipsView(reason),
};

function stop(): void {
  MainLineAutoFightMgr.it.autoState = MainlineAutoFightState.Fail;
}

/** Makes the decisions of story events automatically, for auto-play in the background. */
export const autoPlayDecisions: StoryDecisions = {
  /** Chooses the partner who is most likely to succeed in the errand. Stops auto-play if the player has none. */
  async send(eventId) {
    const event = StageEventRefMgr.it.getStageEventRefById(eventId);
    const [best] = event ? MainlineProxy.re.getErrandList(event) : [];
    if (!best) stop();
    return best?.talentRefId ?? 0;
  },
  decide: async () => CmdOptEnum.A,
  async fight({ result, reward }) {
    const isWon = result?.isVictory ?? false;
    if (isWon) MainLineAutoFightMgr.it.gain(ItemUtils.server2itemList(reward));
    else stop();
    GameLogic.ins().postFightOver(isWon ? ResultType.win : ResultType.lose);
    return isWon;
  },
  /** Enters the contest with the best outfit that the player owns. Stops auto-play if the outfit fails. */
  async dress(stage) {
    DressProxy.re.calcBest(stage);
    const [owned] = DressProxy.re.getBestList();
    const { info } = await MainlineProxy.re.requestMainClothingBattle(owned.map(({ refId }) => refId));
    if (!info?.star) stop();
    return !!info?.star;
  },
  stop,
};
