import { getConstantRefNumber } from '#data/ref/constants';
import { rows } from '#data/ref/rows';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { adRef } from './tables';

interface VideoState {
  /**
   * `count`: number of videos watched today. `rewardCount`: claimed extra rewards, each as the number of videos that it
   * requires.
   */
  count: number;
  rewardCount: readonly number[];
  isKnown: boolean;
  /** Whether the player has opened the view of the rewarded videos since login. */
  isSeen: boolean;
}

/** Rewarded videos: the player gets a gift for each video, and extra rewards for several videos on the same day. */
export class ADGodBlessProxy extends StateProxy<VideoState> {
  static override readonly NAME: string = 'ADGodBlessProxy';
  declare static readonly re: ADGodBlessProxy;

  protected fresh(): VideoState {
    return { count: 0, rewardCount: [], isKnown: false, isSeen: false };
  }

  /** Reloads the data at midnight, when the number of watched videos is reset. */
  override async dealOClock(): Promise<void> {
    await this.sendAdInfo();
  }

  sendAdInfo = () =>
    request(CmdCode.AdInfo, null, ({ count, rewardCount }) => {
      Object.assign(this.state, { count, rewardCount, isKnown: true });
    });

  sendAdWatch = () =>
    request(CmdCode.AdWatch, null, ({ count }) => {
      this.state.count = count;
    });

  sendAdGetReward = (countRefId: number) =>
    request(CmdCode.AdGetReward, { countRefId }, () => {
      this.state.rewardCount = [...this.taken, countRefId];
    });

  get count(): number {
    return this.state.count;
  }
  get taken(): readonly number[] {
    return this.state.rewardCount;
  }
  get most(): number {
    return getConstantRefNumber('ADCount');
  }
  /**
   * Whether to show the badge for more videos: some are left for today, and the player hasn't opened the view since
   * login.
   */
  get callsForMore(): boolean {
    const { isKnown, isSeen } = this.state;
    return isKnown && !isSeen && this.count < this.most;
  }
  look(): Promise<unknown> {
    this.state.isSeen = true;
    return this.sendAdInfo();
  }

  isReceive = (count: number): boolean => this.taken.includes(count);
  isCanReward = (count: number): boolean => this.count >= count && !this.isReceive(count);
  hasReward = (): boolean => rows(adRef).some(({ count }) => this.isCanReward(count));
}
