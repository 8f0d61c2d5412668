import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import type { CmdEnumActivityType } from '#protocol/net';

export interface DynamicActivityVO {
  readonly activityId: number;
  readonly activityType: CmdEnumActivityType;
  readonly activityName: string;
  readonly mainIcon: string;
  readonly isOpen: boolean;
  readonly closeTime: number;
  /** Its own tables, by name. */
  readonly refs: Readonly<Record<string, readonly Readonly<Record<string, unknown>>[]>>;
}

/** The activities that the operators run at present. None are known yet. */
export class DynamicActivityProxy extends BaseProxy {
  static override readonly NAME: string = 'DynamicActivityProxy';

  static get re(): DynamicActivityProxy {
    return proxyOf(this);
  }

  /** The open ones of a type. */
  getActivityVOs(_type: CmdEnumActivityType): DynamicActivityVO[] {
    return [];
  }

  /** What the icon of a function stands for. */
  getActivityVOByOpenId(_fnId: number, _activityId?: number): DynamicActivityVO | null {
    return null;
  }
}
