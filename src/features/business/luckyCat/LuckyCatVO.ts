import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdBuildingCatVO } from '#protocol/net';
import { type BuildingCatRef, type CatLevelRef, LuckyCatRefMgr } from './LuckyCatRefMgr';

/** Lucky cat of one shop. */
export class LuckyCatVO {
  /** Level of the cat; 0 until the player buys the cat. */
  catLevel = 0;
  /** Positions of the uncollected bells: ids of `BellPosRef`. */
  posRefId: readonly number[] = [];
  /** Server time of the latest daily reward, in milliseconds; 0 if there was none. */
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
  /** Table row of the cat's next level, or of the current level if that is the highest. */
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
