import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { TextNode } from '#engine/text/TextNode';
import { Image } from '#engine/ui/Image';
import { Skinned } from '#engine/ui/Skinned';

/** How far above the foot of the page the room has to begin and end. Buttons may stand below it. */
const ROOM = { top: 400, bottom: 160 };
const PICTURE = { width: 726, height: 420 };
const LOOK_MS = 300;
const APPEAR_MS = 400;

/** On a sheet and what lies on it: as long as that leaves room, the roofs of the street show below it. */
export class RoofsScript extends Script {
  /** How far they stay away from the sides of the sheet. */
  inset = 0;
  private roofs: Image | null = null;

  override onEnable(): void {
    clock.loop(LOOK_MS, this, this.look);
  }
  override onDisable(): void {
    clock.clear(this, this.look);
  }

  /** Rows come and go with answers, tabs and taps: whatever the page does, it needn't tell. */
  private look(): void {
    const { owner, roofs } = this;
    const hasRoom = !owner.children.slice(1).some((node) => node !== roofs && this.isInRoom(node));
    if (hasRoom === (roofs?.visible ?? false)) return;
    if (!hasRoom) roofs!.visible = false;
    else this.show();
  }

  private isInRoom(node: Node): boolean {
    const { height } = this.owner;
    return reaches(node, height - ROOM.top, height - ROOM.bottom);
  }

  private show(): void {
    this.roofs ??= this.make();
    this.roofs.visible = true;
    this.roofs.sway.from({ y: 60 }, APPEAR_MS, ease.quartOut);
  }

  private make(): Image {
    const roofs = this.owner.addChildAt(new Image(), 1);
    roofs.skin = 'ui/kit/scene/roofs.png';
    roofs.mouseEnabled = false;
    roofs.scale((this.owner.width - 2 * this.inset) / PICTURE.width);
    roofs.size(PICTURE.width, PICTURE.height);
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
