import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import type { CmdCdKeyGiftInfo } from '#protocol/net';

/** Gift codes that the player has revealed by opening gifts in the bag. */
export class CdkProxy extends StateProxy<KeyedList<CmdCdKeyGiftInfo, string>> {
  static override readonly NAME: string = 'CdkProxy';
  declare static readonly re: CdkProxy;

  protected fresh(): KeyedList<CmdCdKeyGiftInfo, string> {
    return new KeyedList(({ uuid }) => uuid);
  }

  requestCDKeyGiftInfo = () => request(CmdCode.CdKeyGiftInfo, null, ({ infos }) => this.state.fill(infos));

  /** Opens a gift in the player's bag. The response contains the gift code or, if the gift has none, its goods. */
  requestCDKeyGiftOpen = (uuid: string) =>
    request(CmdCode.CdKeyGiftOpen, { uuid }, (answer) => {
      if (answer.info) this.state.patch([answer.info]);
      else this.state.drop([answer.uuid]);
    });

  getGiftInfo = (uuid: string): CmdCdKeyGiftInfo | null => this.state.get(uuid) ?? null;
}
