import { tween } from '#engine/Tween';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import type { CmdBargainSelectTrickRspMsg } from '#protocol/net';
import { BargainSelectTrickDialogUI } from '#ui/bargain/BargainSelectTrickDialog';
import { BargainRefMgr } from '../BargainRefMgr';

const PLAY_MS = 1500;

/** Shows a card with a progress bar while it is being played. */
export class BargainSelectTrickDialog extends view(BargainSelectTrickDialogUI, eOpenRefId.acquisition)<
  readonly [answer: CmdBargainSelectTrickRspMsg, trick: number]
> {
  protected override updateUI(): void {
    const { bar, imgTrick, lbDesc, lbPercent } = this.ui;
    const row = BargainRefMgr.it.getRandom(this.args[1])!;
    this.setTitle(row.name);
    lbDesc.text = row.desc2;
    imgTrick.skin = PathUtil.getTrick(row.bigIcon);
    bar.value = 0;
    tween(bar, { value: 1 }, PLAY_MS, {
      step: () => {
        lbPercent.text = `${Math.floor(bar.value * 100)}%`;
      },
      done: () => {
        this.destroy();
        UIHelper.showTips(`${Language.p256}+${row.share}`);
      },
      replace: true,
    });
  }

  protected override finalClose(): void {
    AppFacade.it.eventAll(NotifyName.DIALOG_CLOSE, BargainSelectTrickDialog.NAME);
  }
}
