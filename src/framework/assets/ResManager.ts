import { BaseManager } from '../BaseManager';
import { AutoAssetMgr } from './AutoAssetMgr';

/** Keeps animations that a view plays now and then from being freed in between. */
export class ResManager extends BaseManager {
  private readonly atlases = new Map<string, string>();

  /** Each one needs its `removeCite`. */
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
