import { eFirstType } from './FirstChargeRules';

export const sampleViewArguments = {
  'DyFirstChargeDialog:eighteen': () => ['', eFirstType.eighteen],
};
