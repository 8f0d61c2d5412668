import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ActivityRecords } from './ActivityRecords';
import type { KeyViewName } from './view/bindKeySources';

/**
 * Navigation target for players who need lottery keys: opens the view with tasks or gifts that contain keys. After the
 * play phase, only shows a tip.
 */
export function openKeySource(records: ActivityRecords<any>, page: KeyViewName): void {
  if (records.get()?.activity.isOver) gameHooks.showTips(Language.p510);
  else ViewMgr.it.push(page);
}
