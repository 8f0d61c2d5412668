import type { Listens } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { IdentityInteractInfoDialogUI } from '#ui/identity/IdentityInteractInfoDialog';
import { IdentityProxy } from '../IdentityProxy';

/** What the server calls the tabs. */
const TYPES = [2, 1];

/** What others did to the player. */
export class IdentityInteractInfoDialog extends view(IdentityInteractInfoDialogUI) {
  protected override listens(): Listens {
    return {
      [CmdCode.PrankQuery]: ({ history }) => {
        this.ui.listInfo.array = history;
      },
    };
  }

  protected override onInitUI(): void {
    const { boxNone, listInfo, tab } = this.ui;
    tab.labels = [Language.kk14, Language.kk15].join(',');
    tab.selectHandler = (index: number) => {
      listInfo.array = [];
      boxNone.visible = false;
      void ask(tab.items[index]!, () => IdentityProxy.re.sendPrankQuery(TYPES[index]!));
    };
    tab.selectedIndex = 0;
  }
}
