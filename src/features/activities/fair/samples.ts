import { CyclicityType } from '#framework/enums/activities';

const { login, shop, task, summon, investment, charge, collect } = CyclicityType;
const at = (data: CyclicityType) => () => ({ data });

export const sampleViewArguments = {
  'CyclicityMainView:login': at(login),
  'CyclicityMainView:shop': at(shop),
  'CyclicityMainView:task': at(task),
  'CyclicityMainView:summon': at(summon),
  'CyclicityMainView:investment': at(investment),
  'CyclicityMainView:charge': at(charge),
  'CyclicityMainView:collect': at(collect),
  CyclicityRankDialog: () => [summon],
  CyclicityRankRewardDialog: () => [summon],
};
