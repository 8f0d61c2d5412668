import { BaseManager } from '../BaseManager';
import { AutoAssetMgr } from './AutoAssetMgr';

/** Keeps animations that a view plays repeatedly in memory, to avoid loading them again. Currently unused. */
export class ResManager extends BaseManager {
  private readonly atlases = new Map<string, string>();

  /** Keeps an animation and its atlas in memory until `removeCite` is called. */
  addCite(animation: string, atlas: string): void {
    this.atlases.set(animation, atlas);
    AutoAssetMgr.it.holds.claim(animation);
    AutoAssetMgr.it.holds.claim(atlas);
  }

  removeCite(animation: string): void {
    AutoAssetMgr.it.holds.unclaim(animation);
    AutoAssetMgr.it.holds.unclaim(this.atlases.get(animation) ?? '');
  }
}
