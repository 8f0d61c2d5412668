import { Language } from '#framework/Language';
import { KFStallMgr } from '../KFStallMgr';
import { StallRefMgr } from '../StallRefs';
import type { StallPicture } from './item/StallPicture';

/** Formats a stall's name: street and level ("柳桥*1级"), or the name on the night market. Empty for an unknown id. */
export function stallName(stallId: number): string {
  const row = StallRefMgr.it.getStallRefById(stallId);
  if (row) return `${row.stallPageName}*${row.stallLevel}${Language.hx22}`;
  return KFStallMgr.it.getKFStallRef(stallId)?.name ?? '';
}

/** Shows a stall's picture without keepers, and returns the stall's name for the label next to the picture. */
export function showStallPicture(picture: StallPicture, stallId: number): string {
  const row = StallRefMgr.it.getStallRefById(stallId);
  if (row) picture.show({ row, people: [] });
  else picture.showNight(KFStallMgr.it.getKFStallRef(stallId)?.icon ?? '');
  return stallName(stallId);
}
