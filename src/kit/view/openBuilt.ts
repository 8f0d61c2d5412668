import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { viewNames } from '#framework/view/viewSources';

/** Opens a view by name, or says that it is still being built. */
export function openBuilt(name: string, args?: unknown): void {
  if (viewNames().includes(name)) ViewMgr.it.push<any>(name, args);
  else gameHooks.showTips(Language.notBuiltYet);
}
