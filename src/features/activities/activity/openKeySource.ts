import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ActivityRecords } from './ActivityRecords';
import type { KeyViewName } from './view/bindKeySources';

/** Opens a view with tasks or gifts that contain lottery keys. After the play phase, only shows a tip. */
export function openKeySource(records: ActivityRecords<any>, page: KeyViewName): void {
  if (records.get()?.activity.isOver) gameHooks.showTips(Language.p510);
  else ViewMgr.it.push(page);
}
