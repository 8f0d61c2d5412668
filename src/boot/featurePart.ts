import { nodeClasses, scriptClasses } from '#engine/scene/classes';
import { provideMessages } from '#framework/net/messages';
import { platformHooks } from '#platform/hooks';
import { CmdProto } from '#protocol/pairs';
import { sceneNodes, sceneScripts } from '#ui/featureRegistry';
import { features } from './features';
import { loginRequests } from './loginRequests';
import { plugIn } from './registry';

/** What comes while the login window stands, and has to be there before the socket connects. */
export function plugInFeatures(): void {
  provideMessages(CmdProto);
  nodeClasses.add(sceneNodes);
  scriptClasses.add(sceneScripts);
  for (const feature of features) plugIn(feature);
  platformHooks.loginRequests = () => loginRequests;
}
