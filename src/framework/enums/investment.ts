/** Pictures of the quality labels on investment projects, by quality. */
export const InvestmentItemQuality: Readonly<Record<number, string>> = {
  1: 'ui/investment/txt_yz_f.png',
  2: 'ui/investment/txt_yz_p.png',
  3: 'ui/investment/txt_yz_l.png',
  4: 'ui/investment/txt_yz_y.png',
  5: 'ui/investment/txt_yz_z.png',
};
/** Unused: pictures behind investment projects, by quality. */
export const InvestmentBgQuality: Readonly<Record<number, string>> = {
  1: 'ui/investment/yz_fan_lt.png',
  2: 'ui/investment/yz_pu_lt.png',
  3: 'ui/investment/yz_liang_lt.png',
  4: 'ui/investment/yz_you_lt.png',
  5: 'ui/investment/yz_zhuo_lt.png',
};
export const InvestmentItemColor: Readonly<Record<number, string>> = {
  1: '#67c271',
  2: '#59b0d7',
  3: '#ee49f0',
  4: '#fa9747',
  5: '#ed4848',
};
export const InvestmentColor: Readonly<Record<number, string>> = {
  1: '#08966a',
  2: '#1190c0',
  3: '#b666d1',
  4: '#e07320',
  5: '#f46363',
};
/** Keys of the qualities' names in `Language`. */
export const InvestmentName = { 1: 'm223', 2: 'm224', 3: 'm225', 4: 'm226', 5: 'm227' } as const;

/** Progress of an investment project. */
export enum eState {
  notAccepted = 1,
  capitalInjection = 2,
  projectCompletion = 3,
  endOfProject = 4,
  /** Another player or bot chose the project for a joint market listing. The owner can now claim the reward. */
  listing = 5,
}

/** Recipients of an invitation to list investment projects together: a friend, the whole server, or the guild. */
export enum elistType {
  Friend = 1,
  server = 2,
  guild = 3,
}

/** Type of the bonus reward for listing a project on the market. Each trade, such as glassmaking, has one type. */
export enum eSpecialIndex {
  /** Bonus reward in gold ingots */
  specialIndex1 = 1,
  /** Bonus reward in renown */
  specialIndex2 = 2,
  /** Bonus reward in marketing points */
  specialIndex3 = 3,
  /** Bonus reward in iron */
  specialIndex4 = 4,
  /** Bonus reward in diamonds */
  specialIndex5 = 5,
}

/** Pages of the comic that illustrates the progress of an investment project. */
export enum eComicTag {
  First = 1,
  Second = 2,
  Third = 3,
  Four = 4,
  /** No page: the player has made all payments for the project, and the comic is over. */
  Out = 999,
}

export enum eInvestmentType {
  Soap = 1,
  Glass = 2,
  Perfume = 3,
  Alcohol = 4,
  Amber = 5,
}

export enum eInvestmentIndex {
  investmentList = 0,
  investmentInjection = 1,
  investmenTyose = 2,
  investmentMain = 3,
  investmenGlobal = 4,
}

export enum EInvestSelectTeamType {
  Formation = 0,
  dispatch = 1,
  Please = 2,
}

export enum EInvestLogType {
  Invest = 1,
  Server = 2,
  My = 3,
}
