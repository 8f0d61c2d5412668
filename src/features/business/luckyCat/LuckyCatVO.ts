import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdBuildingCatVO } from '#protocol/net';
import { type BuildingCatRef, type CatLevelRef, LuckyCatRefMgr } from './LuckyCatRefMgr';

/** The cat of one shop. */
export class LuckyCatVO {
  /** 0 until it is bought. */
  catLevel = 0;
  /** Where its bells lie. */
  posRefId: readonly number[] = [];
  /** 0 for never. */
  lastDailyRewardTime = 0;

  constructor(readonly buildingRefId: number) {}

  setData({ catLevel, posRefId, lastDailyRewardTime }: CmdBuildingCatVO): this {
    this.catLevel = catLevel;
    this.posRefId = posRefId;
    this.lastDailyRewardTime = longToNumber(lastDailyRewardTime);
    return this;
  }

  getEffect(): number {
    return this.getCatLevelRef()?.makeMoneySpeed ?? 0;
  }
  getCatLevelRef(): CatLevelRef | undefined {
    return LuckyCatRefMgr.it.getCatLevelRef(this.catLevel);
  }
  /** At the highest level it is the same row again. */
  getCatNextLevelRef(): CatLevelRef | undefined {
    return LuckyCatRefMgr.it.getCatLevelRef(this.catLevel + 1);
  }
  getBuildingCatRef(): BuildingCatRef | null {
    return LuckyCatRefMgr.it.getBuildingCatRef(this.buildingRefId);
  }

  canDailyReward(): boolean {
    return this.catLevel > 0 && !TimerUtils.isToday(this.lastDailyRewardTime);
  }
  isMax(): boolean {
    return this.catLevel >= LuckyCatRefMgr.it.getMaxLevel();
  }
}
