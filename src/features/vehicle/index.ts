import { dataHooks } from '#data/hooks';
import { eITEM_TYPE } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { setOf } from '../companion/attributeSets';
import { sources } from '../fight/sources';
import { VehicleProxy } from './VehicleProxy';
import * as rules from './VehicleRules';
import { VehicleUtil } from './VehicleUtil';

export const vehicleFeature: Feature = {
  proxies: [VehicleProxy],
  login: { [CmdCode.VehicleInfoList]: { send: () => VehicleProxy.re.requestVehicleInfoList() } },
  after: {
    [CmdCode.VehicleReset]: showAnswerReward,
    [CmdCode.VehicleInscriptionEffectLevelUp]: () => gameHooks.showTips(Language.c65),
  },
  plug() {
    dataHooks.itemScreens.set(eITEM_TYPE.vehicle, ({ itemRefId }) =>
      VehicleUtil.showVehicleDetailViewByItemId(itemRefId),
    );
    dataHooks.idleVehicles = (kind) => VehicleProxy.re.getIdleVehicleNum(kind);
    kitHooks.showVehicle = (kind, box) => VehicleUtil.putContainer(kind, box);
    sources.talentBonuses.push({
      label: 'w35',
      of(talent) {
        const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(talent);
        return vehicle && setOf(rules.forPartner(vehicle));
      },
    });
  },
};
