import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ActivityRecords } from './ActivityRecords';
import type { KeyPage } from './view/keySources';

/** From a key that she is short of to where the game's keys come from, as long as there are any. */
export function openKeySource(records: ActivityRecords<any>, page: KeyPage): void {
  if (records.get()?.activity.isOver) gameHooks.showTips(Language.p510);
  else ViewMgr.it.push(page);
}
