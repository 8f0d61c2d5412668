import { table } from '#data/ref/table';

export const buildingRef = table(
  'BuildingRef',
  {
    refId: 'int',
    name: 'text',
    /** 2 = shop. */
    type: 'int',
    imgBuilding: 'str',
    desc: 'text',
    /** The condition of the purchase in words. */
    taskDesc: 'text',
    cost: 'reward',
    targetLocation: 'int>GetAwayRef',
    /** Event spots "index_x_y", joined by ",". */
    pos: 'str',
    map: 'str',
    rankType: 'int',
  },
  'refId',
);

/** The levels of every shop; `cost` leads to the next one. */
export const industryLevelRef = table(
  'IndustryLevelRef',
  { refId: 'int', baseValue: 'num', singleWorkerValue: 'num', buffMultiple: 'num', cost: 'reward' },
  'refId',
);

/** Up to how many workers (`refId`) which price holds: "step_base", a column for each shop. */
export const workerPriceRef = table(
  'WorkerPriceRef',
  { refId: 'int', b1: 'str', b2: 'str', b3: 'str', b4: 'str', b5: 'str', b6: 'str', b7: 'str', b8: 'str' },
  'refId',
);

/** `effect`: bonus on all income, in ten-thousandths. */
export const managerLevelRef = table('ManagerLevelRef', { level: 'int', exp: 'num', effect: 'int' }, 'level');

/** Money targets, counted from 1 without gaps. */
export const dollarRewardRef = table(
  'DollarRewardRef',
  { refId: 'int', title: 'text', desc: 'text', rewardDesc: 'text', need: 'num', reward: 'reward' },
  'refId',
);
