import { tween } from '#engine/Tween';
import { submit } from '#kit/view/tap';
import { DressShareClothesUI } from '#ui/dress/item/DressShareClothes';
import { DressProxy } from '../../DressProxy';
import { DressUtil } from '../../DressUtil';

const FOLD_MS = 250;
/** Height of the part that stays visible when the list is folded, in pixels. */
const FOLDED_HEIGHT = 124;

/** Foldable list of a shared outfit's pieces, with a button that saves the outfit. */
export class DressShareClothes extends DressShareClothesUI {
  private isOpen = false;

  constructor() {
    super();
    this.bottom = this.closed;
    this.boxClick.on('click', this, () => this.toggle());
  }

  private get closed(): number {
    return FOLDED_HEIGHT - this.height;
  }

  setData(playerId: number, pieces: readonly number[]): void {
    const { btnCopy } = this;
    this.lblNum.text = `${DressUtil.countOwned(pieces)}/${pieces.length}`;
    this.list.array = pieces;
    btnCopy.clickHandler = () => {
      if (playerId > 0) void submit(btnCopy, () => DressProxy.re.sendOtherPlayerClothingSave(playerId, pieces));
    };
  }

  private toggle(): void {
    this.isOpen = !this.isOpen;
    const rotation = this.isOpen ? -90 : 90;
    const done = (): void => {
      this.imgArrow.rotation = rotation;
    };
    tween(this, { bottom: this.isOpen ? 0 : this.closed }, FOLD_MS, { replace: true, done });
  }
}
