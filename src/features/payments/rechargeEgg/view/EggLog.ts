import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import type { CmdDyRechargeEggLog } from '#protocol/net';
import { WelfareRechargeEggLogItem } from './item/WelfareRechargeEggLogItem';

const SPEED = 0.5;
const GAP = 20;

/** Log of the eggs that all players have drawn. Scrolls upwards in an endless loop. */
export class EggLog {
  constructor(
    private readonly box: Node,
    private readonly window: Node,
  ) {
    // The panel only clips content that is larger than the panel. Add a mask, because a short log also scrolls out of
    // the panel.
    window.mask = new Node();
    window.mask.draw.rect(0, 0, window.width, window.height).fill(0xffffff);
    clock.frameLoop(1, box, () => this.scroll());
  }

  fill(logs: readonly CmdDyRechargeEggLog[]): void {
    this.box.destroyChildren();
    this.box.height = 0;
    for (const log of logs) this.appendLog(log);
    this.box.y = this.window.height;
  }

  add(log: CmdDyRechargeEggLog): void {
    this.appendLog(log);
    const { box } = this;
    if (box.children.length < getConstantRefNumber('chatMaxNum')) return;
    const [oldest, ...others] = box.children;
    const { height } = oldest!;
    oldest!.destroy();
    box.height -= height;
    for (const line of others) line.y -= height;
  }

  private appendLog(log: CmdDyRechargeEggLog): void {
    const line = this.box.addChild(new WelfareRechargeEggLogItem());
    line.setData(log);
    line.y = this.box.height;
    this.box.height += line.height;
  }

  private scroll(): void {
    const { box, window } = this;
    box.y -= SPEED;
    if (box.y < -(box.height + GAP)) box.y = window.height + GAP;
  }
}
