import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ManorProxy } from './ManorProxy';

/** Loads the areas and the prosperity of the player's manor (home) at login. This feature has no views. */
export const manorFeature: Feature = {
  proxies: [ManorProxy],
  login: { [CmdCode.HomeInfo]: { send: () => ManorProxy.re.requestHomeInfo() } },
};
