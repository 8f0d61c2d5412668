import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdBuildingCatVO } from '#protocol/net';
import { type BuildingCatRef, type CatLevelRef, LuckyCatRefMgr } from './LuckyCatRefMgr';

/** Lucky cat of one shop. */
export class LuckyCatVO {
  /** 0 until the cat is bought. */
  catLevel = 0;
  /** Positions of the uncollected bells: ids of `BellPosRef`. */
  posRefId: readonly number[] = [];
  /** Server time in milliseconds; 0 for never. */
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
  /** Row of the next level, or of the current one if that is the highest. */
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
