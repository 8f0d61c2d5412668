import { Language } from '#framework/Language';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdPrankQueryRspMsg } from '#protocol/net';
import { IdentityInteractInfoDialogUI } from '#ui/identity/IdentityInteractInfoDialog';
import { IdentityProxy } from '../IdentityProxy';

/** What the server calls the tabs. */
const TYPES = [2, 1];

/** What others did to the player. */
export class IdentityInteractInfoDialog extends BaseMediator<IdentityInteractInfoDialogUI> {
  static override readonly NAME: string = 'IdentityInteractInfoDialog';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new IdentityInteractInfoDialogUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.PrankQuery]: ({ history }: CmdPrankQueryRspMsg) => {
        this.ui.listInfo.array = history;
        this.ui.boxNone.visible = history.length === 0;
      },
    };
  }

  protected override onInitUI(): void {
    const { tab } = this.ui;
    tab.labels = [Language.kk14, Language.kk15].join(',');
    tab.selectHandler = (index: number) => {
      BeMgr.it.bindCode(tab.items[index]!, CmdCode.PrankQuery);
      void IdentityProxy.re.sendPrankQuery(TYPES[index]!);
    };
    tab.selectedIndex = 0;
  }
}
