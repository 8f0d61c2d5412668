import { PlatformType } from '#framework/enums/platform';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { CmdCode } from '#protocol/codes';

/** What the mini-game host's players are rewarded for, once each. */
export enum WxRewardType {
  subscribe = 1,
  addDesktop = 2,
  addApplets = 3,
  bindPhone = 4,
}

/** Knows which steps in the host were rewarded. */
export class WxFunctionProxy extends StateProxy<Set<number>> {
  static override readonly NAME: string = 'WxFunctionProxy';
  declare static readonly re: WxFunctionProxy;

  protected fresh(): Set<number> {
    return new Set();
  }

  get rewardIds(): readonly number[] {
    return [...this.state];
  }

  /** Whether something can still be won with it. Only Android puts mini games on its desktop. */
  canHave(kind: WxRewardType): boolean {
    return !this.state.has(kind) && (kind !== WxRewardType.addDesktop || Global.platformName === PlatformType.ANDROID);
  }

  sendWxRewardInfo = () =>
    request(CmdCode.WxRewardInfo, null, ({ rewardId }) => {
      this.state = new Set(rewardId);
    });

  sendWxReward = async (kind: WxRewardType): Promise<void> => {
    await request(CmdCode.WxReward, { rewardId: kind }, ({ rewardId }) => this.state.add(rewardId));
    AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  };
}
