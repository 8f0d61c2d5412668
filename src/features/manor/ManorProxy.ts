import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';

/** The player's manor. Until its gates open it has neither areas nor prosperity. */
export class ManorProxy extends BaseProxy {
  static override readonly NAME: string = 'ManorProxy';

  static get re(): ManorProxy {
    return proxyOf(this);
  }

  isMyAreaUnlock(_areaId: number): boolean {
    return false;
  }

  getProsperity(): number {
    return 0;
  }
}
