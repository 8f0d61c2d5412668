import { MathUtil } from '#framework/util/MathUtil';
import { DuelSideUI } from '#ui/frame/duelSide';

export interface Fighter {
  readonly name: string;
  readonly picture: string;
  readonly power: number;
}

/** Card of a participant in a duel: portrait, name and power. */
export class DuelSide extends DuelSideUI {
  show({ name, picture, power }: Fighter): void {
    this.lbName.text = name;
    this.imgPerson.skin = picture;
    this.lbPower.text = MathUtil.brief(power);
  }
}
