import type { AttachmentJson, BlendName, BoneJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import { encodeSkeleton, type SkeletonFiles } from './container';
import { AnimationBuilder } from './keys';
import { drawPicture, type Picture } from './pictures';

interface Place {
  /** Pixels to the right (`x`) and down (`y`) from the parent's middle. */
  readonly x?: number;
  readonly y?: number;
  readonly turn?: number;
  readonly scale?: number;
  readonly parent?: string;
  readonly blend?: BlendName;
  /** Hex digits RRGGBBAA */
  readonly color?: string;
}

/**
 * Builds the skeleton of an effect: places drawings on bones of their own and animates these. Positions are relative to
 * the middle.
 */
export class EffectStage {
  private readonly bones: BoneJson[];
  private readonly slots: SlotJson[] = [];
  private readonly pictures = new Map<string, Promise<Picture | null>>();
  private readonly motions: Record<string, AnimationBuilder> = {};
  private readonly shows = new Map<string, string>();

  /** `x` and `y` move the middle away from the point at which the game places the effect. */
  constructor({ x, y } = { x: 0, y: 0 }) {
    this.bones = [{ name: 'root', x, y: -y }];
  }

  /** Adds a drawing, whose middle must be at 0, 0. `put` places it. */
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

  /** Returns the animation of this name, and creates it if necessary. The first one is the game's default. */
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
      if (!picture) throw new Error(`${slot} shows ${name}, which is empty`);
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
