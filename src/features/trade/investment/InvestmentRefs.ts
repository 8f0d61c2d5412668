import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as tables from './tables';

export type InvestmentRef = RowOf<typeof tables.investmentRef>;
export type InvestmentRewardRef = RowOf<typeof tables.investmentRewardRef>;
export type InvestmentOrderRef = RowOf<typeof tables.investmentOrderRef>;
export type InvestmentStepRef = RowOf<typeof tables.investmentStepRef>;

export const InvestmentRefMgr = refs(tables.investmentRef, { id: 'getInvestmentRefById' });
export const InvestmentRewardRefMgr = refs(tables.investmentRewardRef, { id: 'getInvestmentRewardRefById' });

export class InvestmentOrderRefMgr extends refs(tables.investmentOrderRef, { id: 'rowOf' }) {
  static override get it(): InvestmentOrderRefMgr {
    return singleton(this);
  }

  getInvestmentOrderRefById = (kind: number, order: number): InvestmentOrderRef | null =>
    this.rowOf(`${kind}_${order}`);
}

export class InvestmentStepRefMgr extends refs(tables.investmentStepRef, {
  id: 'rowOf',
  by: { getInvestmentStepRefById: 'id' },
}) {
  static override get it(): InvestmentStepRefMgr {
    return singleton(this);
  }

  getInvestmentStepRef = (kind: number, grid: number, process: number): InvestmentStepRef | null =>
    this.rowOf(`${kind}_${grid}_${process}`);
}
