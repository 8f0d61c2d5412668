/*
 * Gives the rest of the client id lookups over the pet tables. Composite keys are built here,
 * while the limits come straight from `PetRules`, so both share one calculation. Subclasses
 * override `it` so that callers get an instance with the added methods.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as rules from './PetRules';
import * as tables from './tables';

export type PetRef = RowOf<typeof tables.petRef>;
export type PetLevelRef = RowOf<typeof tables.petLevelRef>;
export type PetSoulRef = rules.SoulLevel;
export type PetStarRef = RowOf<typeof tables.petStarRef>;
export type PetBookRef = RowOf<typeof tables.petBookRef>;

export const PetRefMgr = refs(tables.petRef, { id: 'getPetRefById', all: 'getAllRefs' });

export class PetLevelRefMgr extends refs(tables.petLevelRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): PetLevelRefMgr {
    return singleton(this);
  }

  /**
   * Rows are keyed by kind and level: pet 212073 at level 5 is `212073_5`. An omitted level means
   * 1 here, but 0 in `PetRules`.
   */
  getPetLevelRef = (pet: number, level = 1): PetLevelRef | null => this.rowOf(`${pet}_${level}`);
  getPetMaxLevel = rules.maxPetLevel;
}

export class PetSoulRefMgr extends refs(tables.petSoulRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): PetSoulRefMgr {
    return singleton(this);
  }

  getPetSoulRef = (pet: number, level = 0): PetSoulRef | null => this.rowOf(`${pet}_${level}`);
  getPetMaxSoul = rules.maxSoulLevel;
}

export class PetStarRefMgr extends refs(tables.petStarRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): PetStarRefMgr {
    return singleton(this);
  }

  /**
   * A row's cost pays for the next star, so `canBreak` passes the pet's current `breakLevel`.
   */
  getPetStarRef = (pet: number, star = 0): PetStarRef | null => this.rowOf(`${pet}_${star}`);
  getPetMaxStar = rules.maxPetStars;
}

export class PetBookRefMgr extends refs(tables.petBookRef, { id: 'getPetRefById', all: 'getAllRefs' }) {
  static override get it(): PetBookRefMgr {
    return singleton(this);
  }

  /**
   * Built once per instance; `flatMap` merges the pet ids of all pages into one set.
   */
  private readonly pets = new Set(this.getAllRefs().flatMap(({ petId }) => petId));

  inPetBook = (pet: number): boolean => this.pets.has(pet);
}
