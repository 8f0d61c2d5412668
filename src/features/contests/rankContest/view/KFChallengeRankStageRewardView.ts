import { RPMgr } from '#data/redpoint/RPMgr';
import type { RowOf } from '#data/ref/table';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { GetWayDescArgs } from '#kit/dialog/GetWayDescDialog';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { KFChallengeRankStageRewardViewUI } from '#ui/rankContest/KFChallengeRankStageRewardView';
import { RankStageRewardProxy } from '../RankStageRewardProxy';
import type { rankStageRef } from '../tables';

/** Contest whose stage rewards are shown. */
export interface StagedContest {
  readonly activityId: string;
  readonly stages: readonly RowOf<typeof rankStageRef>[];
  score(): number;
  /** Arguments of the dialog that lists ways to raise the score. */
  readonly ways: GetWayDescArgs;
}

/**
 * `STORY` is the `type` of stage rewards for story progress. Their goals are level ids: chapter × `CHAPTER` + level.
 */
const [STORY, CHAPTER] = [2, 100];

/**
 * Lists the stage rewards of a contest, which players get for reaching a score while the contest runs. Used by all
 * kinds of contests.
 */
export class KFChallengeRankStageRewardView extends view(KFChallengeRankStageRewardViewUI)<StagedContest> {
  protected override listens(): EventHandlers {
    const { RankInfo, RankStageAllReward, RankStageInfo, RankStageReward } = CmdCode;
    return onAny(
      [RankInfo, RankStageAllReward, RankStageInfo, RankStageReward, DynamicActivityNames.ACTIVITY_KNOWN],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { activityId, ways } = this.args;
    const { btn, btnReward } = this.ui;
    if (!bindActivity(this, activityId)) return;
    btn.clickHandler = () => pushView(btn, 'GetWayDescDialog', ways);
    btnReward.clickHandler = () => submit(btnReward, () => RankStageRewardProxy.re.sendRankStageAllReward(activityId));
    void RankStageRewardProxy.re.sendRankStageInfo(activityId);
  }

  protected override updateUI(): void {
    const { activityId, score, stages } = this.args;
    const { btnReward, list } = this.ui;
    const { re } = RankStageRewardProxy;
    const claims = goalClaims(
      stages.map((stage) => ({ ...stage, goal: stage.process, label: stage.desc })),
      {
        now: score(),
        openLabel: Language.p905,
        taken: re.getIds(activityId) ?? [],
        take: (refId) => re.sendRankStageReward(activityId, refId),
      },
    );
    const isReady = claims.some(({ state }) => state === 'ready');
    list.array = stages[0]?.type === STORY ? claims.map(inChapters) : claims;
    btnReward.disabled = !isReady;
    RPMgr.setIcon(isReady, btnReward);
  }
}

/**
 * Converts a goal for story progress from a level id to a chapter. The shown progress stays below the goal until the
 * server has confirmed the score.
 */
function inChapters(claim: NamedClaim): NamedClaim {
  const goal = Math.floor(claim.goal / CHAPTER);
  const read = MainlineProxy.re.getPassedChapters();
  return { ...claim, goal, now: claim.state === 'open' ? Math.min(read, goal - 1) : goal };
}
