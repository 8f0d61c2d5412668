import { eFirstType } from './FirstChargeRules';

export const sampleArguments = {
  'DyFirstChargeDialog:eighteen': () => ['', eFirstType.eighteen],
};
