import type { XY } from '#engine/Node';

export type BlendMode = '' | 'lighter';

/** File, position and playback options of an effect. */
export class EffectParams {
  /** Name of the animation in the skeleton file. If undefined, the first animation is played. */
  name: string | undefined;
  rate = 1;

  private constructor(
    /** Path without the effects folder and the extension: "stamp/ycsj_sb". */
    readonly path: string,
    readonly x: number,
    readonly y: number,
    readonly blendMode: BlendMode,
    readonly loop: boolean,
    /** Removes the effect when it has played. If false, its last frame stays visible. */
    readonly autoRemove: boolean,
  ) {}

  static create(path: string, { x, y }: XY, blendMode: BlendMode = '', loop = false, autoRemove = true): EffectParams {
    return new EffectParams(path, x, y, blendMode, loop, autoRemove);
  }

  setName(name: string): this {
    this.name = name;
    return this;
  }

  setRate(rate: number): this {
    this.rate = rate;
    return this;
  }
}
