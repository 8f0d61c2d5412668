import { eFirstType } from './FirstChargeRules';

export const samples = {
  'DyFirstChargeDialog:eighteen': () => ['', eFirstType.eighteen],
};
