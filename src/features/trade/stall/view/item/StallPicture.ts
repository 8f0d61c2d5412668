import { PathUtil } from '#framework/util/PathUtil';
import { StallPictureUI } from '#ui/stall/item/StallPicture';
import type { StallRef } from '../../StallRefs';

interface Stall {
  readonly row: StallRef;
  /** Of the partners who look after it, the first two are seen. */
  readonly people: readonly number[];
  /** How far its jar is filled, from 0 to 1, where it is the player's own. */
  readonly jar?: number | undefined;
}

const FULL = 9;
/** How often those behind her counter bow to somebody, and how deep. */
const [PAUSE, BOW] = [1400, 7];

const KINDS = 5;

/** What a stall sells. Where its table doesn't say so, neighbours sell different things. */
const goodsOf = ({ icon, stallAreaRefId, rank }: StallRef): string =>
  icon || `${stallAreaRefId}-${((rank - 1) % KINDS) + 1}`;

/** Only a full one is full. */
export function jarPicture(share: number): string {
  const fill = Math.max(0, Math.min(FULL, Math.floor(share * FULL)));
  return `ui/stall/jar${fill}.png`;
}

/** A stall of the streets, with those who stand behind its counter. Hers has coral lanterns, and a jar on it. */
export class StallPicture extends StallPictureUI {
  private turn = 0;

  show({ row, people, jar }: Stall): void {
    const goods = goodsOf(row);
    this.imgBack.skin = PathUtil.getStallBack(goods);
    this.imgFront.skin = PathUtil.getStallImg(goods);
    this.imgBack.visible = true;
    for (const [i, image] of [this.imgLeft, this.imgRight].entries()) {
      const who = people[i];
      image.visible = who !== undefined;
      image.skin = who ? PathUtil.getWalker(who) : '';
    }
    this.imgMine.visible = jar !== undefined;
    this.imgJar.visible = jar !== undefined;
    if (jar === undefined) this.clearTimer(this.serve);
    else {
      this.fill(jar);
      this.timerLoop(PAUSE, this.serve);
    }
  }

  /** One after the other. */
  private serve(): void {
    this.turn = 1 - this.turn;
    (this.turn ? this.imgLeft : this.imgRight).sway.from({ y: BOW }, PAUSE / 2);
  }

  /** Another coin drops in. */
  fill(share: number): void {
    this.imgJar.skin = jarPicture(share);
  }

  /** One of the night market: its people are told of beside it. */
  showNight(icon: string): void {
    for (const image of [this.imgBack, this.imgLeft, this.imgRight, this.imgMine, this.imgJar]) image.visible = false;
    this.imgFront.skin = PathUtil.getNightStall(icon);
  }
}
