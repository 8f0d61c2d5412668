import { getConstantRefNumber } from '#data/ref/constants';
import { rows } from '#data/ref/rows';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { adRef } from './tables';

interface Films {
  /** Watched today, and the steps whose rewards she has. */
  count: number;
  rewardCount: readonly number[];
  isKnown: boolean;
  /** She has looked in this visit. */
  isSeen: boolean;
}

/** A gift for each film, and more for some of them. */
export class ADGodBlessProxy extends StateProxy<Films> {
  static override readonly NAME: string = 'ADGodBlessProxy';
  declare static readonly re: ADGodBlessProxy;

  protected fresh(): Films {
    return { count: 0, rewardCount: [], isKnown: false, isSeen: false };
  }

  /** The count of the day begins anew. */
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
  /** Some more can be watched today, and she hasn't looked yet. */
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
