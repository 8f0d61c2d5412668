import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingBaseVO, CmdIndustryVO, CmdPositionVO } from '#protocol/net';
import { type BuildingRef, BuildingRefMgr, type IndustryLevelRef, IndustryLevelRefMgr } from './BuildingRefs';
import { POSITION_LEVELS } from './BuildingRules';

/** Id and level of a shop. */
export class BuildBaseInfoVO {
  refId = 0;
  level = 0;

  setBuildBaseInfoVO({ refId, level }: MessageBody<CmdBuildingBaseVO>): this {
    this.refId = refId ?? 0;
    this.level = level ?? 0;
    return this;
  }

  get ref(): BuildingRef | null {
    return BuildingRefMgr.it.getBuildingRefById(this.refId);
  }
  get industryLevelRef(): IndustryLevelRef | null {
    return IndustryLevelRefMgr.it.getIndustryLevelRefById(this.level);
  }
  get baseValue(): number {
    return this.industryLevelRef?.baseValue ?? 0;
  }
  get singleWorkerValue(): number {
    return this.industryLevelRef?.singleWorkerValue ?? 0;
  }
}

/** Job for a partner in a shop. Each shop has four of these partner positions. */
export class PositionVO {
  /** Partner id, or -1 if the position is empty. */
  refId = -1;
  unlock = true;
  /** Text that names the shop level required for the position; empty if the position is unlocked. */
  notUnlockString = '';

  constructor(readonly index: number) {}
}

/** State of one of the player's shops. */
export class IndustryInfoVO {
  buildBaseInfoVO = new BuildBaseInfoVO();
  workerNum = 0;
  state = eBUILDING_INDUSTRY_STATE.notUnlock;
  talentInfo: readonly PositionVO[] = [];

  get industryRefId(): number {
    return this.buildBaseInfoVO.refId;
  }

  get isOpen(): boolean {
    return this.state === eBUILDING_INDUSTRY_STATE.isUnlock;
  }

  setIndustryInfoVO({ baseInfo, workerNum, state, talentInfo }: MessageBody<CmdIndustryVO>): this {
    this.buildBaseInfoVO = new BuildBaseInfoVO().setBuildBaseInfoVO(baseInfo ?? {});
    this.workerNum = workerNum ?? 0;
    this.state = state ?? eBUILDING_INDUSTRY_STATE.notUnlock;
    this.setTalentInfo(talentInfo ?? []);
    return this;
  }

  /**
   * Assigns partners to the positions. `taken` lists only the occupied positions, which count as unlocked at any shop
   * level.
   */
  setTalentInfo(taken: readonly MessageBody<CmdPositionVO>[]): void {
    const { level } = this.buildBaseInfoVO;
    this.talentInfo = POSITION_LEVELS.map((opensAt, index) => {
      const position = new PositionVO(index);
      const partner = taken.findLast((one) => (one.index ?? 0) === index);
      if (partner) position.refId = partner.refId ?? -1;
      else if (opensAt > level) {
        position.unlock = false;
        position.notUnlockString = StringUtil.format(Language.p47, opensAt);
      }
      return position;
    });
  }

  /** Unlocks partner positions after a level-up. Partners keep their positions. */
  setTalentInfoUnlock(): void {
    this.setTalentInfo(this.talentInfo.filter(({ refId }) => refId > 0));
  }

  /** Index of the partner's position in this shop; -1 if the partner doesn't work here. */
  getTalentIndexInfo(partner: number): number {
    return this.talentInfo.findIndex(({ refId }) => refId === partner);
  }
}
