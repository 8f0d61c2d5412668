import { ViewMgr } from '#framework/view/ViewMgr';
import { KFStallMgr } from './KFStallMgr';
import { KFStallProxy } from './KFStallProxy';
import { StallRefMgr } from './StallRefs';
import { KFStallType } from './StallRules';

/** Opens the view of a stall, with its street or the night market below. `places`: views to open below a street. */
export async function goToStall(stallId: number, places: readonly 'StallArenaView'[] = []): Promise<void> {
  const row = StallRefMgr.it.getStallRefById(stallId);
  if (row) {
    for (const place of places) ViewMgr.it.push(place);
    ViewMgr.it.push('StallStreetView', [row.stallAreaRefId, row.stallPage]);
    ViewMgr.it.push('StallDetailsView', [stallId]);
    return;
  }
  const stallVo = KFStallMgr.it.getStallVOByRefId(stallId);
  if (!stallVo) return;
  await KFStallProxy.re.sendKFStallInfo();
  ViewMgr.it.push('KFStallStreetView');
  if (stallVo.hasMyTeam) ViewMgr.it.push('KFStallMyInfoView', { stallVo });
  else if (stallVo.type === KFStallType.guild) ViewMgr.it.push('KFStallGuildInfoView', { stallVo });
  else
    ViewMgr.it.push(stallVo.type === KFStallType.free ? 'KFStallFreeInfoView' : 'KFStallSingleInfoView', { stallVo });
}
