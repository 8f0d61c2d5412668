import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import type { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';

const STEP_MS = 400;

/** On a money counter: shops earn between two messages of the server, too. */
export class RollingCount extends Script {
  override onEnable(): void {
    clock.loop(STEP_MS, this, this.step);
  }
  override onDisable(): void {
    clock.clear(this, this.step);
  }

  private step(): void {
    (this.owner as TitleResInfoItem).follow();
  }
}
