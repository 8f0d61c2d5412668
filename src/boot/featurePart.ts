import { RPFactory } from '#data/redpoint/RPIcon';
import { RPNumIcon } from '#data/redpoint/RPNumIcon';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { addTexts } from '#framework/Language';
import { provideMessages } from '#framework/net/messages';
import { addViews } from '#framework/view/viewSources';
import { platformHooks } from '#platform/hooks';
import { CmdProto } from '#protocol/pairs';
import { featureTexts } from '#ui/featureTexts';
import { featureViews } from '#ui/featureViews';
import { features } from './features';
import { loginPart } from './loginPart';
import { loginRequests } from './loginRequests';
import { plugIn } from './registry';

/** What comes while the login window stands, and has to be there before the socket connects. */
export function plugInFeatures(): void {
  addTexts(featureTexts);
  provideMessages(CmdProto);
  addViews(featureViews);
  RPFactory.NumIcon = RPNumIcon;
  for (const feature of features) plugIn(feature);
  const requests = loginRequests([loginPart, ...features]);
  platformHooks.loginRequests = () => requests;
  // For who fills the table of places to go to, from the browser's console.
  Object.assign(globalThis, { GetWayMgr });
}

/**
 * Only the driver asks for them, and by this way: to whoever could have samples without the features, the bundler would
 * hand these in hundreds of pieces.
 */
export const loadSamples = (): Promise<typeof import('./samples')> => import('./samples');
