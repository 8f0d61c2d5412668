import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ManorProxy } from './ManorProxy';

export const manorFeature: Feature = {
  proxies: [ManorProxy],
  login: { [CmdCode.HomeInfo]: { send: () => ManorProxy.re.requestHomeInfo() } },
};
