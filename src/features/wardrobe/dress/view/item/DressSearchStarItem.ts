import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { SelectList } from '#kit/list/SelectList';
import { DressSearchStarItemUI } from '#ui/dress/item/DressSearchStarItem';

/** Base class for options in the wardrobe's search. Subclasses supply the text. */
abstract class FilterItem<V> extends DressSearchStarItemUI {
  protected abstract textOf(value: V): string;

  set dataSource(value: V) {
    this.txtName.text = this.textOf(value);
  }

  set selected(on: boolean) {
    this.imgBG.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }
}

export class DressSearchClothStarItem extends FilterItem<number> {
  override $varName = 'DressSearchClothStarItem';

  protected textOf(star: number): string {
    return StringUtil.format(Language.p961, star);
  }
}

/** Search option for a suit's number of stars. 0 finds clothes that don't belong to a suit. */
export class DressSearchSuitStarItem extends FilterItem<number> {
  override $varName = 'DressSearchSuitStarItem';

  protected textOf(star: number): string {
    return star > 0 ? StringUtil.format(Language.p961, star) : Language.p962;
  }
}

/** Search option for the level of a piece of clothing: lowest and highest level. */
export type ClothingLevelRange = readonly [min: number, max: number];

export class DressSearchLevelItem extends FilterItem<ClothingLevelRange> {
  override $varName = 'DressSearchLevelItem';

  protected textOf(range: ClothingLevelRange): string {
    return StringUtil.format(Language.p963, ...range);
  }
}

export class DressSearchSuitStageItem extends FilterItem<number> {
  override $varName = 'DressSearchSuitStageItem';

  protected textOf(stage: number): string {
    return StringUtil.format(Language.hx51, stage);
  }
}

/** Lets the player select up to `most` elements of a list. Selecting another one removes the earliest selection. */
export function enableMultiSelect(list: SelectList, most = Number.POSITIVE_INFINITY): void {
  list.multiSelectEnable = true;
  list.addMouseFn(() => {
    list.multiSelectedIndex = list.multiSelectedIndex.slice(-most);
  }, true);
}

/** Selected elements, in the order in which they were selected. */
export const selectedElements = <T>(list: SelectList<T>): T[] =>
  list.multiSelectedIndex.map((index) => list.getItem(index)!);
