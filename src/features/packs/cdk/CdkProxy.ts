import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import type { CmdCdKeyGiftInfo } from '#protocol/net';

/** The codes that gifts in her bag have revealed. */
export class CdkProxy extends StateProxy<Keyed<CmdCdKeyGiftInfo, string>> {
  static override readonly NAME: string = 'CdkProxy';
  declare static readonly re: CdkProxy;

  protected fresh(): Keyed<CmdCdKeyGiftInfo, string> {
    return new Keyed(({ uuid }) => uuid);
  }

  requestCDKeyGiftInfo = () => request(CmdCode.CdKeyGiftInfo, null, ({ infos }) => this.state.fill(infos));

  /** Some give goods instead of a code. */
  requestCDKeyGiftOpen = (uuid: string) =>
    request(CmdCode.CdKeyGiftOpen, { uuid }, (answer) => {
      if (answer.info) this.state.patch([answer.info]);
      else this.state.drop([answer.uuid]);
    });

  getGiftInfo = (uuid: string): CmdCdKeyGiftInfo | null => this.state.get(uuid) ?? null;
}
