import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { Body } from '#protocol/message';
import type { CmdBuildingBaseVO, CmdIndustryVO, CmdPositionVO } from '#protocol/net';
import { type BuildingRef, BuildingRefMgr, type IndustryLevelRef, IndustryLevelRefMgr } from './BuildingRefs';
import { POSITION_LEVELS } from './BuildingRules';

/** Which shop, and how far it is built. */
export class BuildBaseInfoVO {
  refId = 0;
  level = 0;

  setBuildBaseInfoVO({ refId, level }: Body<CmdBuildingBaseVO>): this {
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

/** A place in a shop where a partner can work. */
export class PositionVO {
  /** The partner, -1 for none. */
  refId = -1;
  unlock = true;
  /** When it opens; empty once it is open. */
  notUnlockString = '';

  constructor(readonly index: number) {}
}

/** One of the player's shops. The proxy replaces the whole record with each that the server sends. */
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

  setIndustryInfoVO({ baseInfo, workerNum, state, talentInfo }: Body<CmdIndustryVO>): this {
    this.buildBaseInfoVO = new BuildBaseInfoVO().setBuildBaseInfoVO(baseInfo ?? {});
    this.workerNum = workerNum ?? 0;
    this.state = state ?? eBUILDING_INDUSTRY_STATE.notUnlock;
    this.setTalentInfo(talentInfo ?? []);
    return this;
  }

  /** Only taken positions need to be listed. One that is taken is open, whatever the level. */
  setTalentInfo(taken: readonly Body<CmdPositionVO>[]): void {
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

  /** After a new level: who works there stays. */
  setTalentInfoUnlock(): void {
    this.setTalentInfo(this.talentInfo.filter(({ refId }) => refId > 0));
  }

  /** Where a partner works, or -1. */
  getTalentIndexInfo(partner: number): number {
    return this.talentInfo.findIndex(({ refId }) => refId === partner);
  }
}
