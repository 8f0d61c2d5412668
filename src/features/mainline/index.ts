import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { MainlineProxy } from './MainlineProxy';

export const mainlineFeature: Feature = {
  proxies: [MainlineProxy],
  login: { [CmdCode.MainGetCurrentStage]: { essential: true, send: () => MainlineProxy.re.requestSceneInfo() } },
};
