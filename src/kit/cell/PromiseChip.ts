import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { PromiseChipUI } from '#ui/frame/promiseChip';

/** Prize that a lottery guarantees after a number of draws. */
export interface GuaranteedPrize {
  readonly name: string;
  readonly icon: string;
  /** Number of draws until the player gets this prize; 1 = with the next draw. */
  readonly left: number;
}

/** Shows a guaranteed lottery prize and the number of draws until the player gets the prize. */
export class PromiseChip extends PromiseChipUI {
  set dataSource(promised: GuaranteedPrize) {
    const { name, icon, left } = promised;
    this.imgPrize.skin = icon;
    this.lbPrize.text = name;
    this.lbLeft.text = StringUtil.format(Language.sureWithin, left);
  }
}
