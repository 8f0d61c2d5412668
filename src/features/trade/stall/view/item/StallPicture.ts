import { PathUtil } from '#framework/util/PathUtil';
import { StallPictureUI } from '#ui/stall/item/StallPicture';
import type { StallRef } from '../../StallRefs';

interface Stall {
  readonly row: StallRef;
  /** Ids of the partners or guards at the stall. Only the first two are drawn. */
  readonly people: readonly number[];
  /** Fill level of the coin jar, from 0 to 1. Only set for the player's own stalls. */
  readonly jar?: number | undefined;
}

const MAX_FILL = 9;
/** Milliseconds between two bows of the stall keepers, and depth of a bow in pixels. */
const [PAUSE, BOW] = [1400, 7];

const GOODS_PER_AREA = 5;

/** Key for the pictures of the stall's goods. If the row has no `icon`, derived from the stall's area and position. */
const goodsKey = ({ icon, stallAreaRefId, rank }: StallRef): string =>
  icon || `${stallAreaRefId}-${((rank - 1) % GOODS_PER_AREA) + 1}`;

/** Path of the coin jar's picture for a fill level from 0 to 1. Rounds down, so that the jar only looks full at 1. */
export function jarImagePath(share: number): string {
  const fill = Math.max(0, Math.min(MAX_FILL, Math.floor(share * MAX_FILL)));
  return `ui/stall/jar${fill}.png`;
}

/** Picture of a stall. On streets, it includes up to two keepers, and a coin jar if the stall is the player's. */
export class StallPicture extends StallPictureUI {
  private turn = 0;

  show({ row, people, jar }: Stall): void {
    const goods = goodsKey(row);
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

  /** Makes one of the two stall keepers bow, alternating with each call. */
  private serve(): void {
    this.turn = 1 - this.turn;
    (this.turn ? this.imgLeft : this.imgRight).sway.from({ y: BOW }, PAUSE / 2);
  }

  /** Updates the coin jar to a fill level from 0 to 1. */
  fill(share: number): void {
    this.imgJar.skin = jarImagePath(share);
  }

  /** Shows the picture of a night market stall, without keepers and coin jar. */
  showNight(icon: string): void {
    for (const image of [this.imgBack, this.imgLeft, this.imgRight, this.imgMine, this.imgJar]) image.visible = false;
    this.imgFront.skin = PathUtil.getNightStall(icon);
  }
}
