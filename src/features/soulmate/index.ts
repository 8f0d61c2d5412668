import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { SoulmateProxy } from './SoulmateProxy';

export const soulmateFeature: Feature = {
  proxies: [SoulmateProxy],
  login: { [CmdCode.SoulmateList]: { send: () => SoulmateProxy.re.sendSoulmateList() } },
};
