import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingRandomEventVO } from '#protocol/net';
import {
  type BuildingRandomEventRef,
  BuildingRandomEventRefMgr,
  type BuildingRef,
  BuildingRefMgr,
} from './BuildingRefs';

/** Random event at one of the shops. */
export class BuildingRandomEventInfoVO {
  eventRefId = 0;
  buildingRefId = 0;
  /** Position at the shop where the event appears: a number that `getPos` converts to coordinates */
  index = 0;
  /** Expiry time in milliseconds; -1 if the event stays until it's completed. */
  expiredTime = -1;

  setBuildingRandomEventInfoVO(entry: MessageBody<CmdBuildingRandomEventVO>): this {
    this.eventRefId = entry.eventRefId ?? 0;
    this.buildingRefId = entry.buildingRefId ?? 0;
    this.index = entry.index ?? 0;
    this.expiredTime = longToNumber(entry.expiredTime ?? -1);
    return this;
  }

  get ref(): BuildingRandomEventRef | null {
    return BuildingRandomEventRefMgr.it.getBuildingRandomEventRefById(this.eventRefId);
  }
  get buildingRef(): BuildingRef | null {
    return BuildingRefMgr.it.getBuildingRefById(this.buildingRefId);
  }
  getPos(): readonly [x: number, y: number] {
    const spots = (this.buildingRef?.pos ?? '').split(',').map((spot) => spot.split('_').map(Number));
    const [, x = 0, y = 0] = spots.find(([index]) => index === this.index) ?? [];
    return [x, y];
  }
}
