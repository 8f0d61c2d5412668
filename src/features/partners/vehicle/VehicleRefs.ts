import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { attributeSet, sumAttributes } from '#features/partners/companion/attributeSets';
import type { AttributeType } from '#features/partners/fight/AttributeRules';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import * as tables from './tables';
import * as rules from './VehicleRules';

export type VehicleRef = RowOf<typeof tables.vehicleRef>;
export type VehicleLevelRef = RowOf<typeof tables.vehicleLevelRef>;
export type VehicleInscriptionRef = rules.VehicleEchoStage;
export type VehicleInscriptionLevelRef = rules.InscriptionStep;

export const VehicleRefMgr = refs(tables.vehicleRef, {
  id: 'getVehicleRefById',
  all: 'getAllRefs',
  by: { ofOrder: 'order' },
});

export class VehicleLevelRefMgr extends refs(tables.vehicleLevelRef, { id: 'rowOf' }) {
  static override get it(): VehicleLevelRefMgr {
    return singleton(this);
  }

  private readonly sets = new Map<string, FightAttributionVO>();

  getLvRef = (vehicle: number, level: number): VehicleLevelRef | null => this.rowOf(`${vehicle}_${level}`);

  /** Attribute of a vehicle at a level: the fixed value or, if `ratio` is true, the percentage bonus as a fraction. */
  getLvEff = (vehicle: number, level: number, type: AttributeType, ratio = false): number =>
    this.getLvEffVo(vehicle, level)?.getFightAttrValue(type, ratio) ?? 0;

  /** Attributes of a vehicle at a level. Don't modify the result: it is cached. */
  getLvEffVo(vehicle: number, level: number): FightAttributionVO | null {
    const key = `${vehicle}_${level}`;
    const known = this.sets.get(key);
    if (known) return known;
    if (!this.rowOf(key)) {
      GameLog.error(`VehicleLevelRef配置不存在，vehicleRefId=${vehicle} level=${level}`);
      return null;
    }
    const set = attributeSet(rules.levelEffects(vehicle, level));
    this.sets.set(key, set);
    return set;
  }
}

/**
 * Stages of the echo, a bonus for vehicles whose inscriptions have all reached the same tier. The inscriptions
 * themselves are in `VehicleInscriptionLevelRefMgr`.
 */
export class VehicleInscriptionRefMgr extends refs(tables.vehicleInscriptionRef, {
  id: 'getRefById',
  all: 'getAllRefs',
  by: { stagesOf: 'vehicleRefId' },
}) {
  static override get it(): VehicleInscriptionRefMgr {
    return singleton(this);
  }

  readonly maxOrder = Math.max(0, ...this.getAllRefs().map(({ order }) => order));

  /** Echo stages of a vehicle, or null if it can't have an echo. */
  getListByVehicleId(vehicle: number): VehicleInscriptionRef[] | null {
    const stages = this.stagesOf(vehicle);
    return stages.length > 0 ? stages : null;
  }

  getRefByOrder = (vehicle: number, order: number): VehicleInscriptionRef | null =>
    this.stagesOf(vehicle).find((stage) => stage.order === Math.min(order, this.maxOrder)) ?? null;

  getRefByEffLv = (vehicle: number, level: number): VehicleInscriptionRef | null =>
    this.stagesOf(vehicle).find(({ effectLevel }) => effectLevel === level) ?? null;

  /** Total bonus of a vehicle's echo (`Gm` in names) up to the stage with this id. */
  getGmTotalEff(id: number): FightAttributionVO {
    const stage = this.getRefById(id);
    return sumAttributes(stage ? rules.echoEffectsTo(stage) : []);
  }
}

export class VehicleInscriptionLevelRefMgr extends refs(tables.vehicleInscriptionLevelRef, {
  id: 'getVehicleInscriptionLevelRefById',
  all: 'getAllRefs',
  by: { before: 'nextId' },
}) {
  static override get it(): VehicleInscriptionLevelRefMgr {
    return singleton(this);
  }

  readonly maxOrder = Math.max(0, ...this.getAllRefs().map(({ order }) => order));
  readonly maxLv = Math.max(0, ...this.getAllRefs().map(({ level }) => level));
  private readonly totals = new Map(
    this.getAllRefs().map((step) => [step.refId, sumAttributes(rules.inscriptionEffectsTo(step))]),
  );

  /**
   * Total bonus of an inscription from its first level up to the level with this id. Don't modify the result: it is
   * cached.
   */
  getVehicleInscriptionTotalEffect = (id: number): FightAttributionVO | null => this.totals.get(id) ?? null;
  getVehicleInsLevelAttr = this.getVehicleInscriptionTotalEffect;

  findPreVehicleInscriptionLevelRef = (id: number): VehicleInscriptionLevelRef | null => this.before(id)[0] ?? null;

  /**
   * Levels of an inscription from the row `id` down to the first level. Omits the row `id` if `withItself` is false.
   */
  findPreVehicleInscriptionLevelRefList(id: number, withItself = true): VehicleInscriptionLevelRef[] {
    const own = this.getVehicleInscriptionLevelRefById(id);
    const steps = own && withItself ? [own] : [];
    for (let step = this.findPreVehicleInscriptionLevelRef(id); step; ) {
      steps.push(step);
      step = this.findPreVehicleInscriptionLevelRef(step.refId);
    }
    return steps;
  }

  getOrderName = (order: number, level = 0): string | undefined =>
    this.getAllRefs().find((step) => step.order === order && step.level === level)?.name;
}

export const VehicleComposeRefMgr = refs(tables.vehicleComposeRef, {
  id: 'getVehicleComposeRefById',
  all: 'getAllRefs',
});

export const VehicleRefinementConsumeRefMgr = refs(tables.vehicleRefinementConsumeRef, {
  id: 'getVehicleRefById',
  all: 'getAllRefs',
});

/** Chances of the random refit bonuses. `getVehicleRefById` expects a row's `order` and `count`, such as "1_30". */
export const VehicleRefinementWeightRefMgr = refs(tables.vehicleRefinementWeightRef, { id: 'getVehicleRefById' });
