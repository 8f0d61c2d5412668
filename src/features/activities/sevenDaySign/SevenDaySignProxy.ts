import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { SevenSignRefMgr } from './SevenSignRefMgr';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.WELFARE_SEVEN_DAY_SIGN]: undefined;
  }
}

interface State {
  cumulativeLoginDays: number;
  /** Days whose gift was claimed. */
  receivedRefId: readonly number[];
}

const SIGN_DAYS = 7;
/** Day of the sign-in whose gift is advertised by the login popup. */
export const ADVERTISED_GIFT_DAY = 2;

/** Gifts for the first seven days on which the player logs in. */
export class SevenDaySignProxy extends StateProxy<State> {
  static override readonly NAME: string = 'SevenDaySignProxy';
  declare static readonly re: SevenDaySignProxy;

  protected fresh(): State {
    return { cumulativeLoginDays: 0, receivedRefId: [] };
  }

  override async dealOClock(): Promise<void> {
    if (this.isActivite) await this.sendCmdSevenDaySignInfoReqMsg();
  }

  sendCmdSevenDaySignInfoReqMsg = () =>
    request(CmdCode.SevenDaySignInfo, null, ({ cumulativeLoginDays, receivedRefId }) => {
      this.state = { cumulativeLoginDays, receivedRefId };
    });

  sendCmdSevenDaySignReqMsg = (refId: number) =>
    request(CmdCode.SevenDaySign, { refId }, ({ receivedRefId }) => {
      this.state.receivedRefId = receivedRefId;
    });

  get cumulativeLoginDays(): number {
    return this.state.cumulativeLoginDays;
  }

  get receivedRefId(): readonly number[] {
    return this.state.receivedRefId;
  }

  /** Whether the seven-day sign-in is still available: until its days are over and all gifts are claimed. */
  get isActivite(): boolean {
    return this.cumulativeLoginDays <= SIGN_DAYS || this.receivedRefId.length < SIGN_DAYS;
  }

  isReceiveAppointDay = (day: number): boolean => this.receivedRefId.includes(day);

  /** Whether the gift of a day can be claimed now. */
  canReceive = (day: number): boolean => day <= this.cumulativeLoginDays && !this.isReceiveAppointDay(day);

  hasReward = (): boolean => SevenSignRefMgr.it.sevenSignRefDict().some(({ refId }) => this.canReceive(refId));

  /** Shows a popup about the second day's gift at login, unless the gift is claimed or the popup hidden for today. */
  getSlap(): void {
    const isDue =
      this.isActivite && !this.isReceiveAppointDay(ADVERTISED_GIFT_DAY) && !popupHiddenToday(Language.p834).get();
    if (isDue && OpenMgr.checkOpenId(eOpenRefId.sevenDaySign)) AppFacade.it.tell(NotifyName.WELFARE_SEVEN_DAY_SIGN);
  }
}
