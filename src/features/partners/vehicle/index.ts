import { dataHooks } from '#data/hooks';
import { attributeSet } from '#features/partners/companion/attributeSets';
import { companionSlots } from '#features/partners/companion/companionSlots';
import { fightSources } from '#features/partners/fight/fightSources';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPVehicleCtrl } from './badges';
import { VehicleProxy } from './VehicleProxy';
import * as rules from './VehicleRules';
import { VehicleUtil } from './VehicleUtil';

/** Vehicles, which strengthen partners: building, upgrading and refitting them. */
export const vehicleFeature: Feature = {
  proxies: [VehicleProxy],
  ways: {
    [eOpenRefId.vehicle]: 'VehicleGarageView',
    [eOpenRefId.vehicleEpigraph]: 'VehicleGarageView',
  },
  badges: Object.values(RPVehicleCtrl),
  login: { [CmdCode.VehicleInfoList]: { send: () => VehicleProxy.re.requestVehicleInfoList() } },
  after: {
    [CmdCode.VehicleReset]: showAnswerReward,
    [CmdCode.VehicleQuickCompose]: showAnswerReward,
    [CmdCode.VehicleInscriptionEffectLevelUp]: () => gameHooks.showTips(Language.c65),
  },
  plug() {
    dataHooks.itemScreens.set(eITEM_TYPE.vehicle, ({ itemRefId }) =>
      VehicleUtil.showVehicleDetailViewByItemId(itemRefId),
    );
    dataHooks.idleVehicles = (kind) => VehicleProxy.re.getIdleVehicleNum(kind);
    kitHooks.showVehicle = (kind, box) => VehicleUtil.putContainer(kind, box);
    companionSlots.boxVehicle = {
      fnId: eOpenRefId.vehicle,
      icon: 'ui/kit/icon/carriage.png',
      badge: RPTalentPath.talentOnBattleVehiclePath,
      kindOf: (talent) => VehicleProxy.re.getVehicleInfoByTalentId(talent)?.itemRefId ?? 0,
      draw: VehicleUtil.putContainer,
      open(talent, control) {
        const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(talent);
        if (vehicle) VehicleUtil.showVehicleDetailView(vehicle.uniqueId);
        else VehicleUtil.selectVehicleAndEquip(talent, control);
      },
      async takeBack(talent) {
        const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(talent);
        if (vehicle) await VehicleProxy.re.requestVehiclePutOnOrTakeOff(talent, vehicle.uniqueId, false);
      },
    };
    fightSources.talentBonuses.push({
      label: 'w35',
      of(talent) {
        const vehicle = VehicleProxy.re.getVehicleInfoByTalentId(talent);
        return vehicle && attributeSet(rules.vehicleBonuses(vehicle));
      },
    });
  },
};
