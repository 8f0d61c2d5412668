import type { XY } from '#engine/Node';

export type Blend = '' | 'lighter';

/** Which effect plays where, and how. */
export class EffectParams {
  /** One of the file's animations; the first when unset. */
  name: string | undefined;
  rate = 1;

  private constructor(
    /** Below the folders of effects, without its ending: "stamp/ycsj_sb". */
    readonly path: string,
    readonly x: number,
    readonly y: number,
    readonly blendMode: Blend,
    readonly loop: boolean,
    /** Else it stays as it stands at its end. */
    readonly autoRemove: boolean,
  ) {}

  static create(path: string, { x, y }: XY, blendMode: Blend = '', loop = false, autoRemove = true): EffectParams {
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
