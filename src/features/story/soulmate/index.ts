import { IdentityProxy } from '#features/account/identity/IdentityProxy';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { whenIdle } from '#framework/view/whenIdle';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { SoulmateProxy } from './SoulmateProxy';
import { SoulmateClothingRefMgr } from './SoulmateRefs';

/** Soulmates that the player has met. Introduces each new one in a dialog. */
export const soulmateFeature: Feature = {
  proxies: [SoulmateProxy],
  plug() {
    DressHelper.faceDirection = (id) => SoulmateClothingRefMgr.it.getSoulmateClothingRefById(id)?.faceDirection ?? -1;
  },
  after: {
    [CmdCode.SoulmateUnlockBc]({ soulmate }) {
      if (!soulmate) return;
      // The player may reach the level that unlocks a soulmate during a contest. Introduce the soulmate after the
      // contest.
      whenIdle(
        () => !IdentityProxy.re.checkWaitingShow(),
        () => DialogViewManager.ins().pushWithPriority(1, 'SoulmateUnlockDialog', [soulmate.soulmateRefId]),
      );
    },
  },
  login: { [CmdCode.SoulmateList]: { send: () => SoulmateProxy.re.sendSoulmateList() } },
};
