import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { NewHandGiftMgr } from './NewHandGiftMgr';

interface PopupState {
  /** Whether the login popup with the offline income was closed or wasn't needed. */
  offlineClose: boolean;
  /** Whether the pack for new players is available, but the client hasn't shown it yet. */
  isNew: boolean;
}

/** Requests the pack for new players, and decides when the client shows it. */
export class NewHandGiftProxy extends StateProxy<PopupState> {
  static override readonly NAME: string = 'NewHandGiftProxy';
  declare static readonly re: NewHandGiftProxy;

  protected fresh(): PopupState {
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

  /** Whether to open the new pack's view now. True only once, after the popup with the offline income was closed. */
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
