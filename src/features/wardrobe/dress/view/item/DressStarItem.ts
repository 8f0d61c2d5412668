import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { DressStarItemUI } from '#ui/dress/item/DressStarItem';

const SIZE = 24;

const skinOf = (count: number, isHorizontal: boolean): string =>
  isHorizontal ? `ui/common/newStar_h_0${count}.png` : `ui/common/newStar_v_0${count}.png`;

/** Stars of a piece of clothing, in a row or a column. */
export class DressStarItem extends DressStarItemUI {
  set dataSource(piece: { readonly refId: number }) {
    this.setData(piece);
  }

  setData({ refId }: { readonly refId: number }, isHorizontal = true): void {
    this.showStars(ItemRefMgr.it.getItemRef(refId)?.order ?? 0, isHorizontal);
  }

  showStars(count: number, isHorizontal = true): void {
    const length = SIZE * count;
    this.size(isHorizontal ? length : SIZE, isHorizontal ? SIZE : length);
    this.imgStar.size(this.width, this.height);
    this.imgStar.skin = count > 0 ? skinOf(count, isHorizontal) : '';
  }
}
