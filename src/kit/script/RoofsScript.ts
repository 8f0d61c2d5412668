import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { TextNode } from '#engine/text/TextNode';
import { Image } from '#engine/ui/Image';
import { Panel } from '#engine/ui/Panel';
import { Skinned } from '#engine/ui/Skinned';

/** How far above the foot of the page the room may begin: with less of it, less of the street is seen. */
const HORIZONS = [400, 340, 280, 220] as const;
/** Buttons may stand below it. */
const FOOT = 190;
const PICTURE = { width: 726, height: 420 };
/** Above the horizon the picture has nothing but air. */
const SKY = 20;
const LOOK_MS = 300;
const APPEAR_MS = 400;

/** On a sheet and what lies on it: as long as that leaves room, the roofs of the street show below it. */
export class RoofsScript extends Script {
  /** How far they stay away from the sides of the sheet. */
  inset = 0;
  /** What lies on the sheet, where that isn't in it. */
  content: Node | null = null;
  private roofs: Panel | null = null;
  private horizon = 0;

  override onEnable(): void {
    clock.loop(LOOK_MS, this, this.look);
  }
  override onDisable(): void {
    clock.clear(this, this.look);
  }

  /** Rows come and go with answers, tabs and taps: whatever the page does, it needn't tell. */
  private look(): void {
    const { owner, content, roofs } = this;
    const others = content ? [content] : owner.children.slice(1).filter((node) => node !== roofs);
    const isFree = (horizon: number): boolean =>
      horizon + SKY < owner.height &&
      !others.some((node) => reaches(node, owner.height - horizon, owner.height - FOOT));
    const horizon = HORIZONS.find(isFree) ?? 0;
    if (horizon === this.horizon) return;
    this.horizon = horizon;
    if (horizon > 0) this.show();
    else roofs!.visible = false;
  }

  private show(): void {
    this.roofs ??= this.make();
    this.roofs.visible = true;
    this.roofs.height = this.horizon + SKY;
    this.roofs.sway.from({ y: 60 }, APPEAR_MS, ease.quartOut);
  }

  /** Cut off at the foot of the sheet. */
  private make(): Panel {
    const roofs = this.owner.addChildAt(new Panel(), this.content ? 0 : 1);
    const picture = roofs.addChild(new Image());
    const width = this.owner.width - 2 * this.inset;
    picture.skin = 'ui/kit/scene/roofs.png';
    picture.scale(width / PICTURE.width).size(PICTURE.width, PICTURE.height);
    roofs.width = width;
    roofs.mouseEnabled = false;
    roofs.bottom = 0;
    roofs.centerX = 0;
    return roofs;
  }
}

/** Whether a picture or text in the node lies between two heights. */
function reaches(node: Node, top: number, bottom: number): boolean {
  if (!node.visible) return false;
  const start = node.y - node.pivotY * node.scaleY;
  if (node instanceof Skinned || node instanceof TextNode) return start < bottom && start + node.displayHeight > top;
  return node.children.some((child) => reaches(child, (top - start) / node.scaleY, (bottom - start) / node.scaleY));
}
