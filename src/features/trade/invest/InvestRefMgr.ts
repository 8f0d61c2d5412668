import { rows, sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as tables from './tables';

export type InvestCityRef = RowOf<typeof tables.investCityRef>;
export type InvestPointRef = RowOf<typeof tables.investPointRef>;
export type InvestWeatherRef = RowOf<typeof tables.investWeatherRef>;
export type InvestGuildPointRef = RowOf<typeof tables.investGuildPointRef>;

/** Parses a range such as "3#7". A single number such as "3" means "3#3". */
export const parseBounds = (range: string): readonly [low: number, high: number] => {
  const [low = 0, high = low] = range.split('#').map(Number);
  return [low, high];
};

/** Whether a range such as "3#7" contains a value. Both ends belong to the range. */
export function isInRange(range: string, value: number): boolean {
  const [low, high] = parseBounds(range);
  return low <= value && value <= high;
}

const LARGEST_TYPE = 3;

/** Lookups in the design tables of the guild war, for client and server. */
export class InvestRefMgr {
  static get it(): InvestRefMgr {
    return singleton(this);
  }

  getConfig = (): RowOf<typeof tables.investConfigRef> => rows(tables.investConfigRef)[0]!;
  /** Price and effect of the `nth` purchase of extra attacks on one day. Undefined if the player can't buy more. */
  getAtkBuyCountRef = (nth: number) => rows(tables.investAtkBuyCountRef).get(nth);

  getRankRefs = () => sortRows(rows(tables.investRankRef));
  getGuildRankRefs = () => sortRows(rows(tables.investGuildRankRef));

  getCityRefs = (): readonly InvestCityRef[] => sortRows(rows(tables.investCityRef));
  getCityRef = (cityId: number) => rows(tables.investCityRef).get(cityId);
  getPointRef = (pointId: number) => rows(tables.investPointRef).get(pointId);
  getPointRefByCityId = (cityId: number) => rows(tables.investPointRef).by('cityId', cityId);
  getPointRefByType = (cityId: number, type: number): InvestPointRef[] =>
    this.getPointRefByCityId(cityId).filter((row) => row.type === type);
  /** The largest map point in a town. Views show the cost of this point as the cost of the town. */
  getLargestPointRef = (cityId: number): InvestPointRef => this.getPointRefByType(cityId, LARGEST_TYPE)[0]!;
  getPointCityId = (pointId: number): number => this.getPointRef(pointId)?.cityId ?? 0;

  getCoinRef = (days: number) => rows(tables.investCoinRef).find((row) => isInRange(row.days, days));
  getTalentLevelRefs = (level: number) =>
    rows(tables.investTalentLevelRef).find((row) => isInRange(row.level, Math.max(1, level)));
  getWeatherRefs = (): readonly InvestWeatherRef[] => sortRows(rows(tables.investWeatherRef));
  getWeatherRef = (weatherId: number) => rows(tables.investWeatherRef).get(weatherId);
  getSameTeamSubRefs = () => rows(tables.investSameTeamSubRef);
  getSameTeamAddRefs = () => rows(tables.investSameTeamAddRef);
  getSameTeamSubRef = (held: number) =>
    this.getSameTeamSubRefs().find(({ count }) => isInRange(count, Math.max(1, held)));
  getSameTeamAddRef = (held: number) =>
    this.getSameTeamAddRefs().find(({ count }) => isInRange(count, Math.max(1, held)));

  getItemDonateRef = (itemRefId: number) => rows(tables.investItemDonateRef).get(itemRefId);
  getShopRefs = () => sortRows(rows(tables.investShopRef));
  getShopRef = (refId: number) => rows(tables.investShopRef).get(refId);

  getGuildPointRefs = (): readonly InvestGuildPointRef[] => sortRows(rows(tables.investGuildPointRef), 'pointId');
  getGuildPointRef = (pointId: number) => rows(tables.investGuildPointRef).get(pointId);
  getGuildPointLevelRefs = (pointId: number) => rows(tables.investGuildPointLevelRef).by('guildPointId', pointId);
  getGuildPointLevelRef = (pointId: number, level: number) => rows(tables.investGuildPointLevelRef).get(pointId, level);
  getGuildPointMaxLevel = (pointId: number): number => this.getGuildPointLevelRefs(pointId).at(-1)?.level ?? 0;
}
