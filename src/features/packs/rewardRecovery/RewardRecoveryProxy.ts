/*
 * Holds the client's list of claimable missed rewards and sends the two requests that change it.
 * The info request fills the list, and the claim request empties it again. The badge, the city
 * icon and the dialog read the list through the getters, so they depend on the latest response.
 */
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { refs } from '#data/ref/refs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { RetrieveVO } from '#protocol/net';
import { retrieveRef } from './tables';

export const RetrieveRefMgr = refs(retrieveRef, { id: 'getRetrieveRef' });

/** Rewards that the player missed on days without a login. */
export class RewardRecoveryProxy extends StateProxy<{ listReward: readonly RetrieveVO[] }> {
  static override readonly NAME: string = 'RewardRecoveryProxy';
  declare static readonly re: RewardRecoveryProxy;

  protected fresh(): { listReward: readonly RetrieveVO[] } {
    return { listReward: [] };
  }

  override async dealOClock(): Promise<void> {
    await this.sendRewardRecoveryInfo();
  }

  get listReward(): readonly RetrieveVO[] {
    return this.state.listReward;
  }

  /**
   * Every entry has its own number of days, and the largest one wins. The leading 0 covers an
   * empty list, for which Math.max would return -Infinity.
   */
  get days(): number {
    return Math.max(0, ...this.listReward.map(({ days }) => days));
  }

  get hasRedPoint(): boolean {
    return this.listReward.length > 0;
  }

  get redPointPath(): string {
    return RPPathMgr.prePath(eOpenRefId.rewardRecovery);
  }

  sendRewardRecoveryInfo = () =>
    request(CmdCode.RetrieveInfo, null, ({ list }) => {
      // The server also lists kinds without rewards. They have to be dropped here, because
      // hasRedPoint looks only at the length of the list.
      this.state.listReward = list.filter(({ rewards }) => rewards.length > 0);
    });

  sendRewardRecoveryGet = () => request(CmdCode.RetrieveGet, null, () => this.clear());
}
