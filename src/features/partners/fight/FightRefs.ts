/*
 * Looks up enemy rows by group for the power calculations in `FightUtil`.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { enemyRef } from './tables';

export type EnemyRef = RowOf<typeof enemyRef>;

/**
 * A group can have several rows, so `getEnemyRefByGroupId` returns a list.
 */
export const EnemyRefMgr = refs(enemyRef, { all: 'getRefs', by: { getEnemyRefByGroupId: 'groupId' } });
