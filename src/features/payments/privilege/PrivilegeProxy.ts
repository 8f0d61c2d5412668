import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Second } from '#framework/constants';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdSystemPrivilegeInfo } from '#protocol/net';
import { PrivilegeRefMgr, type SystemPrivilegeRef } from './PrivilegeRefMgr';
import { canClaimDailyGift, isPrivilegeActive } from './PrivilegeRules';

/** Privilege that the player has bought, active or expired. */
export interface Privilege {
  readonly type: number;
  /** End of the privilege in seconds since the epoch; -1 if it is permanent. */
  readonly expireTime: number;
  readonly isDailyReward: boolean;
}

const parsePrivilege = ({ type, expireTime, isDailyReward }: CmdSystemPrivilegeInfo): Privilege => ({
  type,
  expireTime: longToNumber(expireTime),
  isDailyReward,
});

/** Privileges that the player has bought: advantages for some days or forever. Includes expired privileges. */
export class PrivilegeProxy extends StateProxy<KeyedList<Privilege>> {
  static override readonly NAME: string = 'PrivilegeProxy';
  declare static readonly re: PrivilegeProxy;

  protected fresh(): KeyedList<Privilege> {
    return new KeyedList(({ type }) => type);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.SystemPrivilegeBuyBc, this, ({ info }) => this.updatePrivilege(info));
  }

  /** Refreshes the daily gifts at midnight. */
  override async dealOClock(): Promise<void> {
    await this.sendSystemPrivilegeInfo();
  }

  sendSystemPrivilegeInfo = () =>
    request(CmdCode.SystemPrivilegeInfo, null, ({ infos }) => {
      this.state.fill(infos.map(parsePrivilege));
      infos.forEach(this.trackExpiry);
    });

  sendCmdSystemPrivilegeDailyReward = (type: number) =>
    request(CmdCode.SystemPrivilegeDailyReward, { type }, ({ info }) => this.updatePrivilege(info));

  private updatePrivilege(info: CmdSystemPrivilegeInfo | null | undefined): void {
    if (!info) return;
    this.state.patch([parsePrivilege(info)]);
    this.trackExpiry(info);
  }

  /** Schedules a refresh of open views for the moment when the privilege expires. */
  private trackExpiry = (info: CmdSystemPrivilegeInfo): void =>
    ExpireTimerProxy.re.add(parsePrivilege(info).expireTime * Second, { name: CmdCode.SystemPrivilegeInfo });

  getInfo = (type: number): Privilege | undefined => this.state.get(type);
  isEffectiveByType = (type: number): boolean => isPrivilegeActive(this.getInfo(type), TimerUtils.serverTime);

  isEffectiveById(refId: number): boolean {
    const row = PrivilegeRefMgr.it.getRef(refId);
    return row !== null && this.isEffectiveByType(row.type);
  }

  /** Offers of the privileges whose game feature is unlocked, sorted by type. */
  getRefs = (): SystemPrivilegeRef[] =>
    PrivilegeRefMgr.it
      .getAllRefs()
      .filter(({ isOpen }) => OpenMgr.checkOpenId(isOpen))
      .sort((a, b) => a.type - b.type);

  canReceive = (type: number): boolean =>
    canClaimDailyGift(
      this.getInfo(type),
      PrivilegeRefMgr.it.getRefs(type)[0]?.dailyReward ?? '',
      TimerUtils.serverTime,
    );

  get hasReward(): boolean {
    return this.state.all.some(({ type }) => this.canReceive(type));
  }
}
