import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { SoulmateProxy } from './SoulmateProxy';
import { SoulmateClothingRefMgr } from './SoulmateRefs';

export const soulmateFeature: Feature = {
  proxies: [SoulmateProxy],
  plug() {
    DressHelper.faceDirection = (id) => SoulmateClothingRefMgr.it.getSoulmateClothingRefById(id)?.faceDirection ?? -1;
  },
  after: {
    [CmdCode.SoulmateUnlockBc]({ soulmate }) {
      if (soulmate) DialogViewManager.ins().pushWithPriority(1, 'SoulmateUnlockDialog', [soulmate.soulmateRefId]);
    },
  },
  login: { [CmdCode.SoulmateList]: { send: () => SoulmateProxy.re.sendSoulmateList() } },
};
