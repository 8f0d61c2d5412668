import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { PromiseChipUI } from '#ui/frame/promiseChip';

/** A prize that a game of chance can't withhold for ever. */
export interface Promised {
  readonly name: string;
  readonly icon: string;
  /** The draw that brings it at the latest: 1 is the next one. */
  readonly left: number;
}

export class PromiseChip extends PromiseChipUI {
  set dataSource(promised: Promised) {
    const { name, icon, left } = promised;
    this.imgPrize.skin = icon;
    this.lbPrize.text = name;
    this.lbLeft.text = StringUtil.format(Language.sureWithin, left);
  }
}
