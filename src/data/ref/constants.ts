import { ConstantRefMgr } from './tables/CommonRefs';

/** Returns a setting of the design tables, or "" if it is missing. */
export const getConstantRefValue = (key: string): string => ConstantRefMgr.it.getConstantRefById(key)?.value ?? '';

export const getConstantRefNumber = (key: string): number => Number(getConstantRefValue(key)) || 0;

export const getConstantRefNumbers = (key: string, separator = ','): number[] =>
  getConstantRefValue(key).split(separator).filter(Boolean).map(Number);
