import type { AttachmentJson, BlendName, BoneJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import { encodeSkeleton, type SkeletonFiles } from './container';
import { AnimationBuilder } from './keys';
import { drawPicture, type Picture } from './pictures';

interface Place {
  /** Position relative to the middle of the parent, in pixels: `x` to the right, `y` down. */
  readonly x?: number;
  readonly y?: number;
  readonly turn?: number;
  readonly scale?: number;
  readonly parent?: string;
  readonly blend?: BlendName;
  /** Tint as hexadecimal digits: RRGGBBAA */
  readonly color?: string;
}

/** Builds an effect, a skeletal animation: `picture` adds drawings, `put` places them, and `motion` animates them. */
export class EffectBuilder {
  private readonly bones: BoneJson[];
  private readonly slots: SlotJson[] = [];
  private readonly pictures = new Map<string, Promise<Picture | null>>();
  private readonly motions: Record<string, AnimationBuilder> = {};
  private readonly shows = new Map<string, string>();

  /**
   * `x` and `y` are the distance of the effect's middle from the position at which the game places the effect, in
   * pixels.
   */
  constructor({ x, y } = { x: 0, y: 0 }) {
    this.bones = [{ name: 'root', x, y: -y }];
  }

  /** Adds a drawing, whose middle must be at 0, 0. The effect shows it only after a call of `put`. */
  picture(name: string, body: string, width: number, height = width, scale = 1): this {
    this.pictures.set(name, drawPicture(name, body, { x: -width / 2, y: -height / 2, width, height }, scale));
    return this;
  }

  /** Adds a bone with a slot that shows the picture. Without a picture, the bone only serves as a parent for others. */
  put(
    name: string,
    picture: string | null,
    { x = 0, y = 0, turn = 0, scale = 1, parent = 'root', ...look }: Place = {},
  ) {
    this.bones.push({ name, parent, x, y: -y, rotation: -turn, scaleX: scale, scaleY: scale });
    if (picture === null) return this;
    this.slots.push({ name, bone: name, attachment: picture, ...look });
    this.shows.set(name, picture);
    return this;
  }

  /**
   * Returns the animation with this name, and creates it if necessary. The game plays the first animation by default.
   */
  motion(name: string): AnimationBuilder {
    return (this.motions[name] ??= new AnimationBuilder());
  }

  /** Names of all slots added so far. */
  get names(): readonly string[] {
    return this.slots.map((slot) => slot.name);
  }

  async finish(page: string): Promise<SkeletonFiles> {
    const pictures = new Map<string, Picture>();
    for (const [name, drawing] of this.pictures) {
      const picture = await drawing;
      if (picture) pictures.set(name, picture);
    }
    const attachments: Record<string, Record<string, AttachmentJson>> = {};
    for (const [slot, name] of this.shows) {
      const picture = pictures.get(name);
      if (!picture) throw new Error(`slot ${slot} shows the picture "${name}", which is empty`);
      const { x, y, width, height } = picture;
      attachments[slot] = { [name]: { x: x + width / 2, y: -(y + height / 2), width, height } };
    }
    const json: SkeletonJson = {
      skeleton: { spine: '3.8' },
      bones: this.bones,
      slots: this.slots,
      skins: [{ name: 'default', attachments }],
      animations: Object.fromEntries(Object.entries(this.motions).map(([name, motion]) => [name, motion.json])),
    };
    return encodeSkeleton(json, [...pictures.values()], page);
  }
}
