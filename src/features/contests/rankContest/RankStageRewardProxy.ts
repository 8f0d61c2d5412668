import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';

/** Contests may reward scores on the way, too: which of those rewards she had, by contest. */
export class RankStageRewardProxy extends StateProxy<Map<string, readonly number[]>> {
  static override readonly NAME: string = 'RankStageRewardProxy';
  declare static readonly re: RankStageRewardProxy;

  protected fresh(): Map<string, readonly number[]> {
    return new Map();
  }

  /** Nothing until they were asked for. */
  getIds = (activityId: string): readonly number[] | undefined => this.state.get(activityId);

  /** The board of a contest has something new for her. Whose contest it is asks for it. */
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
