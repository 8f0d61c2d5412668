/*
 * Sends the `BigFourTalentExchange` request for a `refId` and hands the caller what `request`
 * returns. Callers reach the proxy through `re`.
 */
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';

export class WelfareProxy extends BaseProxy {
  static override readonly NAME: string = 'WelfareProxy';

  static get re(): WelfareProxy {
    return proxyOf(this);
  }

  /** A partner for tokens. */
  sendBigFourTalentExchange = (refId: number) => request(CmdCode.BigFourTalentExchange, { refId });
}
