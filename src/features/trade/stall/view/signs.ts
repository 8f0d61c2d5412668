import { Language } from '#framework/Language';
import { KFStallMgr } from '../KFStallMgr';
import { StallRefMgr } from '../StallRefs';
import type { StallPicture } from './item/StallPicture';

/** "柳桥*1级", or the name of a stall on the night market. */
export function nameOf(stallId: number): string {
  const row = StallRefMgr.it.getStallRefById(stallId);
  if (row) return `${row.stallPageName}*${row.stallLevel}${Language.hx22}`;
  return KFStallMgr.it.getKFStallRef(stallId)?.name ?? '';
}

/** Its picture, without anybody; gives its name. */
export function showStall(picture: StallPicture, stallId: number): string {
  const row = StallRefMgr.it.getStallRefById(stallId);
  if (row) picture.show({ row, people: [] });
  else picture.showNight(KFStallMgr.it.getKFStallRef(stallId)?.icon ?? '');
  return nameOf(stallId);
}
