import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import type { PointerEvent } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { DressDecomposeItemUI } from '#ui/dress/item/DressDecomposeItem';
import { DressHelper } from '../../DressHelper';
import type { Piece } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The player selected how many copies of a piece to turn into materials. */
    [NotifyName.DRESS_DECOMPOSE_CHANGE_SELECT_NUM]: readonly [piece: number, count: number];
  }
}

const HOLD_MS = 200;

/** Number of copies that can be turned into materials. The player keeps one. */
export const duplicateCount = ({ refId }: Piece): number => ItemUtils.getResItemNum(refId) - 1;

/** Piece of clothing with duplicates. Each tap selects one more duplicate, a long press selects all. */
export class DressDecomposeItem extends DressDecomposeItemUI {
  private piece: Piece | null = null;
  private chosen = 0;

  constructor() {
    super();
    this.on('click', this, this.add);
    this.on('mousedown', this, () => clock.loop(HOLD_MS, this, this.add));
    for (const end of ['mouseup', 'mousemove', 'mouseout', 'mousecancel']) this.on(end, this, this.release);
    for (const type of ['click', 'mousedown'])
      this.btnClear.on(type, this, (tap: PointerEvent) => {
        tap.stopPropagation();
        if (type === 'click') this.change(0);
      });
  }

  setData(piece: Piece, chosen: number): void {
    this.piece = piece;
    this.txtName.text = piece.name;
    DressHelper.putClothes(piece.refId, this.boxClothes);
    DressUtil.setStar(this.viewStar, piece);
    this.show(chosen);
  }

  private add(): void {
    if (this.chosen < duplicateCount(this.piece!)) {
      this.change(this.chosen + 1);
      return;
    }
    UIHelper.showTips(Language.p316);
    this.release();
  }

  private release(): void {
    clock.clear(this, this.add);
  }

  private change(count: number): void {
    this.show(count);
    AppFacade.it.eventAll(NotifyName.DRESS_DECOMPOSE_CHANGE_SELECT_NUM, [this.piece!.refId, count]);
  }

  private show(chosen: number): void {
    this.chosen = chosen;
    this.txtNum.text = `${chosen}/${duplicateCount(this.piece!)}`;
    this.imgSelect.visible = chosen > 0;
    this.btnClear.visible = chosen > 0;
  }
}
