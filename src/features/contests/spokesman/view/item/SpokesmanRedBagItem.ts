import type { Label } from '#engine/ui/Label';
import { SpokesmanRedBagItemUI } from '#ui/spokesman/item/SpokesmanRedBagItem';
import { SpokesmanProxy } from '../../SpokesmanProxy';

/** Box in `SpokesmanGiveRedBagView` with the names of friends who have received red packets from the player. */
export class SpokesmanRedBagItem extends SpokesmanRedBagItemUI {
  setData(): void {
    const { rpRecord } = SpokesmanProxy.re.infoVO;
    this.listRecord.renderHandler = ({ lbName }: { readonly lbName: Label }, index: number) => {
      lbName.text = rpRecord[index]!.playerName;
    };
    this.listRecord.array = rpRecord;
    this.lbNoRecord.visible = rpRecord.length === 0;
  }
}
