import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { Language } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { Dictionary } from '#framework/util/Dictionary';
import { StringUtil } from '#framework/util/StringUtil';
import {
  type ZodiacCountryRef,
  ZodiacCountryRefMgr,
  type ZodiacPointEffectRef,
  ZodiacPointEffectRefMgr,
  type ZodiacPointRef,
  ZodiacPointRefMgr,
  type ZodiacRef,
  ZodiacRefMgr,
} from './ZodiacRefs';
import { ZodiacRules } from './ZodiacRules';
import { ZodiacVO } from './ZodiacVO';

/** The player's sky: how bright each star is, and what all of them give her partners. */
export class ZodiacMgr {
  static get it(): ZodiacMgr {
    return singleton(this);
  }

  /** For who lays out stars: the map tells where it was tapped. */
  showTestPoint = false;

  private readonly levels = new Map<string, number>();
  private constellations: Dictionary<ZodiacVO> | null = null;

  readonly rules = new ZodiacRules((refId, pointRefId) => this.getPointLevel(refId, pointRefId));

  updatePointLevel(refId: number, pointRefId: number, level: number): void {
    this.levels.set(`${refId}_${pointRefId}`, level);
  }
  getPointLevel = (refId: number, pointRefId: number): number => this.levels.get(`${refId}_${pointRefId}`) ?? 0;

  /** Every constellation, by its row. */
  get zodiacDic(): Dictionary<ZodiacVO> {
    if (!this.constellations) {
      this.constellations = Dictionary.create<ZodiacVO>();
      for (const row of ZodiacCountryRefMgr.it.getAllRefs()) this.constellations.set(row.refId, new ZodiacVO(row));
    }
    return this.constellations;
  }
  get zodiacRefs(): ZodiacRef[] {
    return ZodiacRefMgr.it.getAllRefs();
  }

  getZodiacRef = (zodiacId: number): ZodiacRef | null => ZodiacRefMgr.it.getRefById(zodiacId);
  getZodiacCountryRef = (refId: number): ZodiacCountryRef | null => ZodiacCountryRefMgr.it.getRefById(refId);
  getZodiacPointRef = (refId: number, pointRefId: number): ZodiacPointRef | null =>
    ZodiacPointRefMgr.it.getRefByKey(`${refId}_${pointRefId}`);
  getZodiacPointRefs = (refId: number): ZodiacPointRef[] => ZodiacPointRefMgr.it.pointsOf(refId);
  getZodiacPointEffectRef = (effectId: number, level: number): ZodiacPointEffectRef | null =>
    ZodiacPointEffectRefMgr.it.getRefByKey(`${effectId}_${level}`);

  getZodiacCompleteCount = (zodiacId: number): number => this.rules.completeCount(zodiacId);

  /** Why a sign is still below the horizon; nothing when it is open. */
  getZodiacUnLockTips(zodiacId: number): string {
    const missing = this.rules.missing(zodiacId);
    if (missing === 0) return '';
    const [before, name] = [zodiacId - 1, zodiacId].map((id) => this.getZodiacRef(id)?.name ?? '');
    return StringUtil.format(Language.c68, missing, before, name);
  }

  /** Over one country, or over all of them. */
  getAttribute = (country = 0): FightAttributionVO => this.sum(country, ({ totalAttr }) => totalAttr);
  /** The same with each star at its first level: it tells what a country can give. */
  getTenAttribute = (country = 0): FightAttributionVO => this.sum(country, ({ oneAttr }) => oneAttr);

  private sum(country: number, read: (constellation: ZodiacVO) => FightAttributionVO): FightAttributionVO {
    const sum = new FightAttributionVO();
    for (const one of this.zodiacDic.values()) if (!country || one.country === country) sum.addTo(read(one));
    return sum;
  }

  clear(): void {
    this.constellations = null;
    this.levels.clear();
  }

  openTest(): void {
    this.showTestPoint = true;
  }
}
