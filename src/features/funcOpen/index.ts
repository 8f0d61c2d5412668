import { gameHooks } from '#framework/hooks';
import type { Feature } from '#platform/Feature';
import { FuncOpenProxy } from './FuncOpenProxy';
import { OpenMgr } from './OpenMgr';

export const funcOpenFeature: Feature = {
  proxies: [FuncOpenProxy],
  plug() {
    gameHooks.functionClosed = OpenMgr.checkOpen;
  },
};
