import { PlatformType } from '#framework/enums/platform';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { CmdCode } from '#protocol/codes';

/** Actions in the mini-game host that are rewarded once, such as adding the game to the home screen. */
export enum WxRewardType {
  subscribe = 1,
  addDesktop = 2,
  addApplets = 3,
  bindPhone = 4,
}

/** Stores which rewards for actions in the mini-game host the player has claimed. */
export class WxFunctionProxy extends StateProxy<Set<number>> {
  static override readonly NAME: string = 'WxFunctionProxy';
  declare static readonly re: WxFunctionProxy;

  protected fresh(): Set<number> {
    return new Set();
  }

  get rewardIds(): readonly number[] {
    return [...this.state];
  }

  /** Whether the player can still claim a reward. The reward for adding the game to the home screen needs Android. */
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
