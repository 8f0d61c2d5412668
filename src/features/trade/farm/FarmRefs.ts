import { ItemProxy } from '#data/item/ItemProxy';
import { refs } from '#data/ref/refs';
import { singleton } from '#framework/singleton';
import { TimerUtils } from '#framework/util/TimerUtils';
import { FarmProxy } from './FarmProxy';
import { isRipe } from './FarmRules';
import { farmFoodRef, farmSeedRef, farmUnlockRef } from './tables';

/**
 * Tolerance in milliseconds. A plot that ripens this soon counts as ripe, since it will be ripe when the request
 * reaches the server.
 */
const RIPE_TOLERANCE = 100;

export class FarmUnlockRefMgr extends refs(farmUnlockRef, { id: 'getFarmUnlockRefById', all: 'getRefs' }) {
  static override get it(): FarmUnlockRefMgr {
    return singleton(this);
  }

  /** Whether any plot is ripe, so that the button for harvesting all plots has an effect. */
  get canOnceReward(): boolean {
    return FarmProxy.re.farmLands.all.some((land) => isRipe(land, TimerUtils.serverTime + RIPE_TOLERANCE));
  }

  get hasEmptyLand(): boolean {
    return FarmProxy.re.farmLands.all.some(({ seedRefId }) => seedRefId === 0);
  }
}

export class FarmSeedRefMgr extends refs(farmSeedRef, { id: 'getFarmSeedRefById', all: 'getRefs' }) {
  static override get it(): FarmSeedRefMgr {
    return singleton(this);
  }

  get hasSeed(): boolean {
    return this.getRefs().some(({ refId }) => ItemProxy.re.getCount(refId) > 0);
  }
}

export const FarmFoodRefMgr = refs(farmFoodRef, { id: 'getFarmFoodRefById', all: 'getRefs' });
