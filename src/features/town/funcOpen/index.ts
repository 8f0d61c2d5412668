import { IdentityProxy } from '#features/account/identity/IdentityProxy';
import { gameHooks } from '#framework/hooks';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { whenIdle } from '#framework/view/whenIdle';
import type { Feature } from '#platform/Feature';
import { platformHooks } from '#platform/hooks';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { FuncOpenProxy } from './FuncOpenProxy';
import { OpenMgr } from './OpenMgr';

/** Unlocks game features, for example by player level, and announces new ones. */
export const funcOpenFeature: Feature = {
  proxies: [FuncOpenProxy],
  login: { [CmdCode.FuncOpenList]: { essential: true, send: () => FuncOpenProxy.re.sendFuncOpenList() } },
  after: {
    [CmdCode.FuncOpenBc](ids) {
      void GameMgr.it.askAgain(platformHooks.loginRequests().filter(({ fnId = 0 }) => ids.includes(fnId)));
      whenIdle(
        () => !IdentityProxy.re.checkWaitingShow(),
        () => {
          for (const id of FuncOpenProxy.re.toAnnounce(ids)) DialogViewManager.ins().push('FuncOpenDialog', id);
        },
      );
    },
  },
  plug() {
    gameHooks.functionClosed = OpenMgr.checkOpen;
  },
};
