import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';

/** Claimed stage rewards, by contest. Stage rewards are given for reaching a score while the contest runs. */
export class RankStageRewardProxy extends StateProxy<Map<string, readonly number[]>> {
  static override readonly NAME: string = 'RankStageRewardProxy';
  declare static readonly re: RankStageRewardProxy;

  protected fresh(): Map<string, readonly number[]> {
    return new Map();
  }

  /** Ids of the stage rewards that the player has claimed in a contest. Undefined until loaded. */
  getIds = (activityId: string): readonly number[] | undefined => this.state.get(activityId);

  /** Notifies the contests when the player reaches a stage reward, so that they reload the score. */
  override onRegister(): void {
    handleBroadcast(CmdCode.DynamicRankActivityBc, this);
  }

  sendRankStageInfo = (activityId: string) =>
    request(CmdCode.RankStageInfo, { activityId }, ({ rewardIds }) => this.state.set(activityId, rewardIds));

  sendRankStageReward = (activityId: string, rewardId: number) =>
    request(CmdCode.RankStageReward, { activityId, rewardId }, () =>
      this.state.set(activityId, [...(this.getIds(activityId) ?? []), rewardId]),
    );

  sendRankStageAllReward = (activityId: string) =>
    request(CmdCode.RankStageAllReward, { activityId }, ({ rewardIds }) => this.state.set(activityId, rewardIds));
}
