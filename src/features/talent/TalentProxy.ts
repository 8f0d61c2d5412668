import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';

/** The player's partners: so far only what they are worth together. */
export class TalentProxy extends BaseProxy {
  static override readonly NAME: string = 'TalentProxy';

  static get re(): TalentProxy {
    return proxyOf(this);
  }

  /** As the server last sent it. */
  serverTotalPower = 0;

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.TalentPowerBc, this, ({ power }) => {
      this.serverTotalPower = longToNumber(power);
      EventCenter.eventAll(CmdCode.TalentPowerBc);
    });
  }

  override clear(): void {
    this.serverTotalPower = 0;
  }
}
