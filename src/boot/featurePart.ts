import { RPFactory } from '#data/redpoint/RPIcon';
import { RPNumIcon } from '#data/redpoint/RPNumIcon';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { addTexts } from '#framework/Language';
import { provideMessages } from '#framework/net/messageClasses';
import { registerViews } from '#framework/view/viewSources';
import { platformHooks } from '#platform/hooks';
import { CmdProto } from '#protocol/pairs';
import { featureTexts } from '#ui/featureTexts';
import { featureViews } from '#ui/featureViews';
import { features } from './features';
import { loginFeature } from './loginFeature';
import { loginRequests } from './loginRequests';
import { registerFeature } from './registry';

/** Registers all features with their texts, messages and views. Runs before the socket connects. */
export function plugInFeatures(): void {
  addTexts(featureTexts);
  provideMessages(CmdProto);
  registerViews(featureViews);
  RPFactory.NumIcon = RPNumIcon;
  for (const feature of features) registerFeature(feature);
  const requests = loginRequests([loginFeature, ...features]);
  platformHooks.loginRequests = () => requests;
  // Make `GetWayMgr` available in the browser's console, for editing the table of navigation targets.
  Object.assign(globalThis, { GetWayMgr });
}

/** Loads views' sample arguments. Import `samples.ts` only here, or the bundler splits the features into many files. */
export const loadSamples = (): Promise<typeof import('./samples')> => import('./samples');
