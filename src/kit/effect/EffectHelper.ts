import { Animation } from '#engine/ani/Animation';
import { type Callback, call } from '#engine/Handler';
import { loader } from '#engine/load/Loader';
import type { Node, XY } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { type BlendMode, EffectParams } from './EffectParams';

/** Effects of the pranks that players play on each other, by type of prank. */
const PRANKS: Readonly<Record<number, () => EffectParams>> = {
  3: () => EffectParams.create('common/wjjhdx_rjd', ScreenAdapter.centre),
  4: () => EffectParams.create('common/wjjhdx_dl', ScreenAdapter.centre),
};
const FRAME_MS = 100;

const skeletonPath = (name: string): string => `effect/${name}.sk`;
const animationPath = (name: string): string => `ani/${name}.ani`;

/**
 * Plays animated effects on a parent node or, without one, above all views. Calls `ended` afterwards, even if the file
 * is missing, but not for loops or if the parent is destroyed.
 */
export class EffectHelper {
  /** Shows a small effect at every tap from now on. */
  static init(): void {
    loader.hold('effect/click/dianji_kuai.sk');
    stage.on('tap', EffectHelper, EffectHelper.showClickEffect);
  }

  // Skeleton animations (pictures that are moved by bones)

  static playSpine(
    params: EffectParams,
    parent?: Node | null,
    ended?: Callback | null,
    created?: Callback | null,
  ): void {
    const { name = 0, loop, rate } = params;
    const effect = place(new Skeleton(), params, parent);
    effect.rate = rate || 1;
    if (!loop) end(effect, 'stopped', params.autoRemove, ended);
    effect.load(skeletonPath(params.path), null, false).play(name, loop);
    call(created, effect);
  }

  /** Loads the files of all effects, then starts the effects at the same time. */
  static playSpineBatch(all: readonly EffectParams[], parent?: Node | null, ended?: Callback | null): void {
    loader.load(
      all.map(({ path }) => skeletonPath(path)),
      {},
      () => {
        if (parent?.destroyed) return;
        for (const params of all) EffectHelper.playSpine(params, parent, ended);
      },
    );
  }

  // Frame animations (sequences of pictures)

  static playOnceAtlas(params: EffectParams, parent?: Node | null, ended?: Callback | null): Animation {
    const effect = place(new Animation(), params, parent);
    effect.name = animationPath(params.path);
    effect.interval = FRAME_MS;
    if (!params.loop) end(effect, 'complete', true, ended);
    effect.load(effect.name);
    effect.play(0, params.loop);
    return effect;
  }

  static playOnceAtlasBatch(all: readonly EffectParams[], parent?: Node | null, ended?: Callback | null): void {
    for (const params of all) EffectHelper.playOnceAtlas(params, parent, ended);
  }

  /** Plays frame animations, and passes the new `Animation` objects to `created` as separate arguments. */
  static playOnceAtlasInstance(
    all: readonly EffectParams[],
    parent?: Node | null,
    created?: Callback | null,
    ended?: Callback | null,
  ): void {
    call(created, ...all.map((params) => EffectHelper.playOnceAtlas(params, parent, ended)));
  }

  /** Plays an animation in an endless loop. Does nothing if the parent already shows this animation. */
  static putAtlasEffect(
    name: string,
    parent: Node,
    point: XY = { x: 0, y: 0 },
    scale = 1,
    blend: BlendMode = '',
  ): void {
    if (parent.getChildByName(animationPath(name))) return;
    EffectHelper.playOnceAtlas(EffectParams.create(name, point, blend, true), parent).scale(scale);
  }

  // Ready-made effects, for example for taps, pranks and upgrades

  static showClickEffect(): void {
    const point = LayerMgr.it.topLayer.globalToLocal({ x: stage.pointerX, y: stage.pointerY });
    EffectHelper.playSpine(EffectParams.create('click/dianji_kuai', point));
  }

  static playPrankEffect(deed: number): void {
    const effect = PRANKS[deed];
    if (effect) EffectHelper.playSpine(effect());
  }

  static showSuccessStampEffect(point: XY, parent?: Node | null, ended?: Callback | null): void {
    const at = stampAt(point);
    EffectHelper.playSpine(EffectParams.create('stamp/ycsj_cg_ui', at, '', false, false), parent, ended);
  }

  static showFailStampEffect(point: XY, parent?: Node | null, ended?: Callback | null): void {
    const at = stampAt(point);
    EffectHelper.playSpine(EffectParams.create('stamp/ycsj_sb', at, '', false, false), parent, ended);
  }

  static showUpgradeTitleEffect(x: number, y: number, parent?: Node | null): void {
    EffectHelper.playSpine(EffectParams.create('globalTalent/gxts_1', { x, y: y + 150 }, '', false, false), parent);
  }
}

function place<T extends Node>(effect: T, { x, y, blendMode }: EffectParams, parent?: Node | null): T {
  effect.blend = blendMode;
  return (parent ?? LayerMgr.it.topLayer).addChild(effect.pos(x, y));
}

function end(effect: Node, event: string, removes: boolean, ended: Callback | null | undefined): void {
  effect.once(event, effect, () => {
    try {
      call(ended, effect);
    } finally {
      if (removes) effect.destroy();
    }
  });
}

/** Corrects the position of the stamp effects, which are drawn off-centre in their files. */
const stampAt = ({ x, y }: XY): XY => ({ x: x - 158, y: y + 33 });
