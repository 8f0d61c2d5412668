import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Second } from '#framework/constants';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { Keyed } from '#framework/util/Keyed';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdSystemPrivilegeInfo } from '#protocol/net';
import { PrivilegeRefMgr, type SystemPrivilegeRef } from './PrivilegeRefMgr';
import { hasGift, isInEffect } from './PrivilegeRules';

export interface Privilege {
  readonly type: number;
  /** In seconds; -1 for one that never ends. */
  readonly expireTime: number;
  readonly isDailyReward: boolean;
}

const read = ({ type, expireTime, isDailyReward }: CmdSystemPrivilegeInfo): Privilege => ({
  type,
  expireTime: longToNumber(expireTime),
  isDailyReward,
});

/** The privileges that the player has or had, by type. */
export class PrivilegeProxy extends StateProxy<Keyed<Privilege>> {
  static override readonly NAME: string = 'PrivilegeProxy';
  declare static readonly re: PrivilegeProxy;

  protected fresh(): Keyed<Privilege> {
    return new Keyed(({ type }) => type);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.SystemPrivilegeBuyBc, this, ({ info }) => this.keep(info));
  }

  /** With the day the gifts come back. */
  override async dealOClock(): Promise<void> {
    await this.sendSystemPrivilegeInfo();
  }

  sendSystemPrivilegeInfo = () =>
    request(CmdCode.SystemPrivilegeInfo, null, ({ infos }) => {
      this.state.fill(infos.map(read));
      infos.forEach(this.tellEnd);
    });

  sendCmdSystemPrivilegeDailyReward = (type: number) =>
    request(CmdCode.SystemPrivilegeDailyReward, { type }, ({ info }) => this.keep(info));

  private keep(info: CmdSystemPrivilegeInfo | null | undefined): void {
    if (!info) return;
    this.state.patch([read(info)]);
    this.tellEnd(info);
  }

  /** It ends at any hour: whoever shows it then hears of that. */
  private tellEnd = (info: CmdSystemPrivilegeInfo): void =>
    ExpireTimerProxy.re.add(read(info).expireTime * Second, { name: CmdCode.SystemPrivilegeInfo });

  getInfo = (type: number): Privilege | undefined => this.state.get(type);
  isEffectiveByType = (type: number): boolean => isInEffect(this.getInfo(type), TimerUtils.serverTime);

  isEffectiveById(refId: number): boolean {
    const row = PrivilegeRefMgr.it.getRef(refId);
    return row !== null && this.isEffectiveByType(row.type);
  }

  /** Those on offer: what a privilege is for must be open. */
  getRefs = (): SystemPrivilegeRef[] =>
    PrivilegeRefMgr.it
      .getAllRefs()
      .filter(({ isOpen }) => OpenMgr.checkOpenId(isOpen))
      .sort((a, b) => a.type - b.type);

  canReceive = (type: number): boolean =>
    hasGift(this.getInfo(type), PrivilegeRefMgr.it.getRefs(type)[0]?.dailyReward ?? '', TimerUtils.serverTime);

  get hasReward(): boolean {
    return this.state.all.some(({ type }) => this.canReceive(type));
  }
}
