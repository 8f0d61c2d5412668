import { ConstantRefMgr } from './tables/CommonRefs';

/** Returns a value from the table of game settings (`ConstantRef`), or "" if the key is missing. */
export const getConstantRefValue = (key: string): string => ConstantRefMgr.it.getConstantRefById(key)?.value ?? '';

/** Returns a number from the game settings; 0 if the key is missing. */
export const getConstantRefNumber = (key: string): number => Number(getConstantRefValue(key)) || 0;

/** Returns a list of numbers from the game settings; empty if the key is missing. */
export const getConstantRefNumbers = (key: string, separator = ','): number[] =>
  getConstantRefValue(key).split(separator).filter(Boolean).map(Number);
