import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';

const PETALS = 22;
const SKINS = ['ui/kit/scene/petalPink.png', 'ui/kit/scene/petalRose.png'] as const;
/**
 * Movement of the petals. `WIND` and `FALL` are speeds in pixels per second, `SWAY` is the distance to each side in
 * pixels.
 */
const WIND = -26;
const FALL = 34;
const SWAY = 22;

interface Petal {
  readonly node: Node;
  readonly phase: number;
  readonly speed: number;
  x: number;
  y: number;
}

/** Petals that drift over the street in the wind. */
export class StreetPetals extends Script {
  private petals: readonly Petal[] = [];

  override onAwake(): void {
    const { owner } = this;
    this.petals = Array.from({ length: PETALS }, (_, i) => {
      const node = owner.addChild(new Image());
      node.skin = SKINS[i % SKINS.length]!;
      node.anchorX = 0.5;
      node.anchorY = 0.5;
      const size = 0.5 + Math.random() * 0.6;
      node.scale(size);
      node.alpha = 0.85;
      const [x, y] = [Math.random() * owner.width, Math.random() * owner.height];
      return { node, phase: Math.random() * 6.28, speed: size * 1.3, x, y };
    });
  }

  override onEnable(): void {
    clock.frameLoop(1, this, this.drift);
  }
  override onDisable(): void {
    clock.clear(this, this.drift);
  }

  private drift(): void {
    const { width, height } = this.owner;
    const seconds = clock.delta / Second;
    const time = clock.now / Second;
    for (const petal of this.petals) {
      petal.x = (petal.x + WIND * petal.speed * seconds + width) % width;
      petal.y = (petal.y + FALL * petal.speed * seconds) % height;
      const turn = time * petal.speed + petal.phase;
      petal.node.pos(petal.x + Math.sin(turn) * SWAY, petal.y);
      petal.node.rotation = turn * 57;
    }
  }
}
