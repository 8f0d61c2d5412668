import { ConstantRefMgr } from './tables/CommonRefs';

/** Returns a value from the table of game settings (`ConstantRef`), or "" if the key is missing. */
export const getConstantRefValue = (key: string): string => ConstantRefMgr.it.getConstantRefById(key)?.value ?? '';

export const getConstantRefNumber = (key: string): number => Number(getConstantRefValue(key)) || 0;

export const getConstantRefNumbers = (key: string, separator = ','): number[] =>
  getConstantRefValue(key).split(separator).filter(Boolean).map(Number);
