import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { NewHandGiftMgr } from './NewHandGiftMgr';

interface Waiting {
  /** She has seen what her shops earned while she was away. */
  offlineClose: boolean;
  /** A pack was opened that she has not been shown. */
  isNew: boolean;
}

/** What the server says of the pack for new players. */
export class NewHandGiftProxy extends StateProxy<Waiting> {
  static override readonly NAME: string = 'NewHandGiftProxy';
  declare static readonly re: NewHandGiftProxy;

  protected fresh(): Waiting {
    return { offlineClose: false, isNew: false };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.NewHandGiftActiveBc, this, ({ infos }) => {
      NewHandGiftMgr.it.updateInfo(infos);
      this.state.isNew = infos.length > 0;
    });
    handleBroadcast(CmdCode.NewHandGiftBuyBc, this, ({ info }) => info && NewHandGiftMgr.it.updateInfo([info]));
    AppFacade.it.listen(this, {
      [NotifyName.OFFLINE_VIEW_CLOSE]: () => {
        this.state.offlineClose = true;
      },
    });
  }

  sendNewHandGiftInfo = () =>
    request(CmdCode.NewHandGiftInfo, null, ({ infos }) => NewHandGiftMgr.it.updateInfo(infos));

  /** Whether it is time to show her a new pack, which happens once. */
  takeNew(): boolean {
    const { offlineClose, isNew } = this.state;
    if (offlineClose) this.state.isNew = false;
    return offlineClose && isNew;
  }

  override clear(): void {
    super.clear();
    NewHandGiftMgr.it.clear();
  }
}
