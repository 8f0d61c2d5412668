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

/** Levels of the player's stars in the zodiac view, and the bonuses that the stars give to all partners. */
export class ZodiacMgr {
  static get it(): ZodiacMgr {
    return singleton(this);
  }

  /** Developer tool for positioning stars: if true, each tap on a constellation logs its coordinates. */
  showTestPoint = false;

  private readonly levels = new Map<string, number>();
  private constellations: Dictionary<ZodiacVO> | null = null;

  readonly rules = new ZodiacRules((refId, pointRefId) => this.getPointLevel(refId, pointRefId));

  updatePointLevel(refId: number, pointRefId: number, level: number): void {
    this.levels.set(`${refId}_${pointRefId}`, level);
  }
  getPointLevel = (refId: number, pointRefId: number): number => this.levels.get(`${refId}_${pointRefId}`) ?? 0;

  /** Constellations by `refId`. */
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

  /** Text that says what is required to unlock a zodiac sign; empty if the sign is unlocked. */
  getZodiacUnLockTips(zodiacId: number): string {
    const missing = this.rules.missing(zodiacId);
    if (missing === 0) return '';
    const [before, name] = [zodiacId - 1, zodiacId].map((id) => this.getZodiacRef(id)?.name ?? '');
    return StringUtil.format(Language.c68, missing, before, name);
  }

  /** Total bonus of the stars of one country, or of all countries if `country` is 0. */
  getAttribute = (country = 0): FightAttributionVO => this.sum(country, ({ totalAttr }) => totalAttr);
  /** Total bonus if all stars of a country had level 1. Shows which attributes the stars can raise. */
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
