import { BaseManager } from '../BaseManager';
import { AutoAssetMgr } from './AutoAssetMgr';

/** Protects animations that a view plays repeatedly from being freed in between. */
export class ResManager extends BaseManager {
  private readonly atlases = new Map<string, string>();

  /** Holds an animation and its atlas until `removeCite` is called. */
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
