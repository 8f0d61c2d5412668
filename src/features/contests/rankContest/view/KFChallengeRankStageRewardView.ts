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

/** Arguments of the view: the contest, its stage rewards, and the score that counts for them. */
export interface StageRewardArgs {
  readonly activityId: string;
  readonly stages: readonly RowOf<typeof rankStageRef>[];
  score(): number;
  /** Arguments of the dialog that lists ways to raise the score. */
  readonly ways: GetWayDescArgs;
}

/** Stage rewards of `type` 2 are for story progress. Their goals are level ids: 100 × chapter + level. */
const [STORY, CHAPTER] = [2, 100];

/** Lists a contest's stage rewards, which players get for reaching certain scores. Used by all kinds of contests. */
export class KFChallengeRankStageRewardView extends view(KFChallengeRankStageRewardViewUI)<StageRewardArgs> {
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
 * Converts a reward for story progress from level ids to chapters. Until the reward can be claimed, the shown progress
 * stays below the goal.
 */
function inChapters(claim: NamedClaim): NamedClaim {
  const goal = Math.floor(claim.goal / CHAPTER);
  const read = MainlineProxy.re.getPassedChapters();
  return { ...claim, goal, now: claim.state === 'open' ? Math.min(read, goal - 1) : goal };
}
